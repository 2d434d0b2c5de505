/*
 * Turns icon data into React elements, going down through the children. Attributes are renamed on
 * the way, because React expects its own property names and a style as an object.
 */
import { createElement, Fragment, type ReactNode } from 'react';

/** SVG as data: tag, attributes under their SVG names, children. Text is ["#text", { value }]. */
export type IconNode = [
  tag: string,
  attributes: Record<string, string | number>,
  children?: IconNode[],
];

export function drawIcon(nodes: IconNode[]): ReactNode {
  const drawn = nodes.map(([tag, attributes, children]) =>
    tag === '#text'
      ? String(attributes.value ?? '')
      : createElement(tag, toProperties(attributes), children && drawIcon(children)),
  );
  // Passed as separate arguments, the children need no keys, which React would ask for in an
  // array.
  return createElement(Fragment, null, ...drawn);
}

function toProperties(attributes: IconNode[1]): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(attributes).map(([name, value]) =>
      name === 'style' && typeof value === 'string'
        ? ['style', parseStyle(value)]
        : [toSvgPropertyName(name), value],
    ),
  );
}

/** "fill-rule" is React's `fillRule`, "xlink:href" its `xlinkHref`. */
function toSvgPropertyName(name: string): string {
  if (name === 'class') return 'className';
  // React takes these two families with their hyphens.
  return /^(data|aria)-/.test(name) ? name : toCamelCase(name);
}

function parseStyle(style: string): Record<string, string> {
  const declarations = style.split(';').flatMap(declaration => {
    const colon = declaration.indexOf(':');
    // Skips the empty piece after a last semicolon and whatever has no name before its colon.
    if (colon < 1) return [];
    const name = declaration.slice(0, colon).trim();
    const value = declaration.slice(colon + 1).trim();
    // CSS variables keep their names; "stroke-width" becomes "strokeWidth" and "-webkit-mask"
    // becomes "WebkitMask".
    return [[name.startsWith('--') ? name : toCamelCase(name), value]];
  });
  return Object.fromEntries(declarations);
}

function toCamelCase(name: string): string {
  return name.replace(/[-:]([a-z])/g, (_, letter: string) => letter.toUpperCase());
}
