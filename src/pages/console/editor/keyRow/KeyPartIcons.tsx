import {
  morvaneKeyNameToDynamicIconNameMap,
  morvaneKeyNameToIconUrlMap,
  morvaneKeyNameToSecDoubleColorMap,
} from '../../icons/keyPictures';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { type KeyNamePart, morvaneKeyIdToDetailsMap } from '../../keys/keyModel';

const DOUBLE_PRESS_COLOR = '#8e8e93';

export function KeyIcons({ keyId }: { keyId: number }) {
  return <KeyPartIcons parts={morvaneKeyIdToDetailsMap.get(keyId)?.nameTextIds ?? []} />;
}

/** A picture for each control that makes up a key, and a mark behind one that is pressed twice. */
export function KeyPartIcons({ parts }: { parts: readonly KeyNamePart[] }) {
  return parts.map(({ name }, index) => {
    if (name === 'x2') {
      const pressed = `${parts[index - 1]?.name}_colorful`;
      const color = morvaneKeyNameToSecDoubleColorMap[pressed] ?? DOUBLE_PRESS_COLOR;
      return (
        <MvDynamicIcon
          key={name}
          name="double-press"
          size={16}
          color={color}
          className="shrink-0"
        />
      );
    }
    const picture = `${name}_colorful`;
    const icon = morvaneKeyNameToDynamicIconNameMap[picture];
    if (icon) return <MvDynamicIcon key={name} name={icon} size={24} className="shrink-0" />;
    const url = morvaneKeyNameToIconUrlMap[picture];
    return (
      <span
        key={name}
        className="size-6 shrink-0 bg-center bg-contain bg-no-repeat"
        style={url ? { backgroundImage: `url("${url}")` } : undefined}
      />
    );
  });
}
