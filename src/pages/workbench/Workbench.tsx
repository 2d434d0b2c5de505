/*
 * Collects the exports of all specimen files when the module loads and lays them out on one page.
 * Those outside the console folder appear in six panels each, for two themes and three sizes;
 * those of the console appear once. Both lists go through the same name filter from the address.
 */
import '../console/console.css';
import { getColorPickerSurfaceVisual } from '../picker/state/looks/surfaces';
import type { Specimen, SpecimenLook } from './specimen';

const files = import.meta.glob<Record<string, Specimen>>('../**/*.specimen.tsx', { eager: true });
/**
 * Every export of a matching file becomes a specimen, with the export's name as heading and filter
 * text, so such files should export nothing else.
 */
const inFolder = (isWanted: (path: string) => boolean) =>
  Object.entries(files)
    .filter(([path]) => isWanted(path))
    .flatMap(([, file]) => Object.entries(file));
const isOfConsole = (path: string) => path.includes('/console/');
const specimens = inFolder(path => !isOfConsole(path));
const consoleSpecimens = inFolder(isOfConsole);

const sizes = ['small', 'medium', 'large'] as const;
const themes = ['dark', 'light'] as const;
const panelWidths = { small: 248, medium: 278, large: 308 };

/**
 * Every specimen in two themes and three sizes, those of the console once on its white ground;
 * "?show=ColorSlot" narrows them down by name.
 */
export function Workbench() {
  // Without the parameter this is an empty string, which every name includes, so all are shown.
  // The match is case-sensitive and takes parts of names: "Slot" finds ColorSlot, "slot" does not.
  const wanted = new URLSearchParams(location.search).get('show') ?? '';
  return (
    <main className="flex w-max flex-col gap-8 bg-[#8a8f98] p-6 text-[13px]">
      {specimens
        .filter(([name]) => name.includes(wanted))
        .map(([name, Shown]) => (
          <section key={name}>
            <h2 className="mb-2">{name}</h2>
            {themes.map(theme => (
              <div key={theme} className="mb-4 flex items-start gap-4">
                {sizes.map(size => (
                  <Panel key={size} theme={theme} size={size}>
                    <Shown theme={theme} size={size} />
                  </Panel>
                ))}
              </div>
            ))}
          </section>
        ))}
      {consoleSpecimens
        .filter(([name]) => name.includes(wanted))
        .map(([name, Shown]) => (
          <section key={name}>
            <h2 className="mb-2">{name}</h2>
            <div className="console w-max">
              <Shown theme="light" size="medium" />
            </div>
          </section>
        ))}
    </main>
  );
}

/** The picker's own surface, as wide as its panel. */
function Panel({ theme, size, children }: SpecimenLook & { children: React.ReactNode }) {
  const { baseColor, overlayOpacity } = getColorPickerSurfaceVisual(false, 'main', theme);
  // Used for both ends of a gradient, which gives an even layer. A plain colour can only be the
  // lowest layer of a CSS background, and that place belongs to the base colour.
  const veil = `rgb(255 255 255 / ${overlayOpacity})`;
  return (
    <div
      data-color-picker-theme={theme}
      className="relative rounded-2xl has-[iframe]:mr-10"
      style={{
        width: panelWidths[size],
        color: theme === 'dark' ? '#fff' : '#000',
        background: `linear-gradient(${veil}, ${veil}), ${baseColor}`,
      }}
    >
      {children}
    </div>
  );
}
