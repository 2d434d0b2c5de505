/** Compiled by `assemblyScript()`. */
declare module '*?assembly' {
  const address: string;
  export default address;
}
