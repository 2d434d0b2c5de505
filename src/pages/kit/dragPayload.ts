/** What is dragged. */
export interface DragSource {
  id: string;
  type: string;
  ownerId?: string;
  meta?: unknown;
}

/** The data of every element drag in the pages; each kind of drag adds fields of its own. */
type DragPayload<Type extends string = string> = {
  dndProtocol: true;
  type: Type;
  source: DragSource;
};

export function createDndPayload<Type extends string, Extra extends object = object>(
  type: Type,
  source: DragSource,
  extra?: Extra,
): Extra & DragPayload<Type> {
  return { ...(extra as Extra), dndProtocol: true, type, source };
}

/** Whether the data of a drag, which may come from any toolkit or program, is ours and of that type. */
export function isDndPayload<Type extends string>(
  data: unknown,
  type: Type,
): data is DragPayload<Type> & Record<string, unknown> {
  const payload = asRecord(data);
  const source = asRecord(payload?.source);
  return (
    payload?.dndProtocol === true &&
    payload.type === type &&
    typeof source?.id === 'string' &&
    typeof source.type === 'string'
  );
}

const asRecord = (value: unknown) =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : undefined;
