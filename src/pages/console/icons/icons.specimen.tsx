/*
 * Lays out the console's icons and pictures to be looked at. Most of the lists are read from the
 * registry and the picture maps, so a new drawing or file appears without a change here.
 */
import type { Specimen } from '../../workbench/specimen';
import { appNameToIconUrlMap } from './appPictures';
import { SvgAb, SvgRep, SvgStd, SvgUp } from './buttonModeIcons';
import { iconRegistry } from './iconRegistry';
import { morvaneKeyNameToIconUrlMap } from './keyPictures';
import { MvDynamicIcon } from './MvDynamicIcon';

/**
 * Draws through MvDynamicIcon, so the lookup by name is exercised along with the drawings.
 */
export const ConsoleIcons: Specimen = () => (
  <div className="grid grid-cols-8 gap-x-6 gap-y-3 p-6 text-[#4C4C4E] text-xs">
    {Object.keys(iconRegistry).map(name => (
      <div key={name} className="flex flex-col gap-1">
        <div className="flex h-6 items-center gap-2">
          {[16, 20, 24].map(size => (
            <MvDynamicIcon key={size} name={name} size={size} />
          ))}
        </div>
        {name}
      </div>
    ))}
  </div>
);

/**
 * These icons measure 1em, so the font size of the row sets theirs.
 */
export const ButtonModeIcons: Specimen = () => (
  <div className="flex flex-col gap-2 p-6">
    {[13, 16, 20].map(size => (
      <div key={size} className="flex gap-3" style={{ fontSize: size }}>
        <SvgStd />
        <SvgUp />
        <SvgRep />
        <SvgAb />
      </div>
    ))}
  </div>
);

/**
 * A picture whose name ends in "_white" gets a black ground to stand out from. Should both maps
 * hold a name, the key's picture is the one shown.
 */
export const ConsolePictures: Specimen = () => (
  <div className="grid grid-cols-12 gap-3 p-6 text-[#4C4C4E] text-[10px]">
    {Object.entries({ ...appNameToIconUrlMap, ...morvaneKeyNameToIconUrlMap }).map(
      ([name, url]) => (
        <figure key={name} className="flex w-24 flex-col items-center gap-1 text-center">
          <img
            src={url}
            alt=""
            className={name.endsWith('_white') ? 'size-9 bg-black' : 'size-9'}
          />
          {name}
        </figure>
      ),
    )}
  </div>
);
