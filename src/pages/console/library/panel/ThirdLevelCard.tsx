import { BuiltInFunctionList, type BuiltInFunctionListProps } from './BuiltInFunctionList';

/** The functions of a category that has no others in it. */
export function ThirdLevelCard(props: BuiltInFunctionListProps) {
  return (
    <div className="h-[calc(100%-12px)] overflow-hidden rounded-xl border border-[#e5e5ea]">
      <BuiltInFunctionList {...props} className="p-1.5" />
    </div>
  );
}
