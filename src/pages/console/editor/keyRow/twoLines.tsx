/** The look of a text that is cut where it is longer than that. Japanese breaks between phrases. */
export const twoLines =
  'line-clamp-2 wrap-break-word leading-4 [line-break:strict] [word-break:auto-phrase]';

/** "Side+Knob", "Previous/next" and "Knob press×2" can go on in the next line. */
export const withBreaks = (text: string) =>
  text.split(/(?<=[+/])|(?=×)/).flatMap((part, index) =>
    // biome-ignore lint/suspicious/noArrayIndexKey: breaks have no other identity.
    index > 0 ? [<wbr key={index} />, part] : part,
  );
