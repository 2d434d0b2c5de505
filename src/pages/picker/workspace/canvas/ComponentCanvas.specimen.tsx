/*
 * Shows the canvas in the work and the edit layout, each with components and empty. Every specimen
 * keeps its own list and drag session in React state, so a drop or a removal really changes what
 * is seen. The swatch cards are seeded before any specimen is built, because the first list takes
 * the id of a card from the store.
 */
import { useRef, useState } from 'react';
import { NumberKeyboardProvider } from '../../../kit/numberKeyboard/NumberKeyboardProvider';
import type { Specimen } from '../../../workbench/specimen';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { seedDefaultSwatchCardsIfEmpty, swatchCards } from '../../state/cards/swatchCardStore';
import { applyComponentLayoutOperation } from '../../state/layout/layoutOperation';
import type { ColorPickerComponentType } from '../../state/tabs/componentCatalog';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';
import { createColorPickerMorvaneTargetRouter } from '../../sync/routing/createColorPickerMorvaneTargetRouter';
import type { ColorPickerComponentDragSession } from '../dragSessionState';
import { ComponentCanvas } from './ComponentCanvas';

// The module waits here, so its exports can be used only once this has finished.
await seedDefaultSwatchCardsIfEmpty();
const interactionPort = createColorPickerMorvaneTargetRouter();

/**
 * The layout and the types are fixed for a specimen, while theme and size come with each `look`.
 * The returned function calls hooks and therefore has to be rendered as a component.
 */
function canvas(layoutMode: 'work' | 'edit', types: ColorPickerComponentType[]): Specimen {
  return look => {
    const scroller = useRef<HTMLDivElement>(null);
    // Runs for the first render only. Each type is its own instance id and may stand in the list
    // once. Every component gets the card's id, though `ComponentCard` looks up a card only for a
    // swatch card; without any card the id is undefined.
    const [components, setComponents] = useState<readonly ColorPickerComponentInstance[]>(() =>
      types.map((componentType, order) => ({
        ...{ instanceId: componentType, componentType, order },
        config: { swatchCardId: swatchCards.peek()[0]?.id },
      })),
    );
    const [dragSession, setDragSession] = useState<ColorPickerComponentDragSession | null>(null);
    // Sets both the look of editing and its actions: in the work layout nothing can be dragged,
    // dropped or removed.
    const editing = layoutMode === 'edit';
    return (
      <NumberKeyboardProvider>
        <PickerTooltipProvider>
          <div ref={scroller} className="h-[560px] overflow-y-auto pt-4 pb-2">
            <ComponentCanvas
              {...{ ...look, layoutMode, components, interactionPort }}
              tabId={`${look.theme} ${look.size}`}
              dragSession={dragSession}
              windowMode="temporary"
              onComponentModeChange={() => {}}
              onComponentWheelStyleChange={() => {}}
              isActiveTab={true}
              editVisualEnabled={editing}
              editActionsEnabled={editing}
              interactionsDisabled={false}
              reduceMotion={false}
              scrollElementRef={scroller}
              onLayoutOperation={operation =>
                setComponents(current =>
                  applyComponentLayoutOperation(
                    current,
                    operation.kind === 'add'
                      ? { ...operation, temporaryInstanceId: operation.componentType }
                      : operation,
                    [],
                  ),
                )
              }
              onDragSessionChange={setDragSession}
              onDragPreviewLayoutChange={() => {}}
              onDragPreviewExitComplete={() => {}}
              onSwatchCardAlreadyBound={() => {}}
              onSwatchCardLimitReached={() => {}}
            />
          </div>
        </PickerTooltipProvider>
      </NumberKeyboardProvider>
    );
  };
}

const types: ColorPickerComponentType[] = [
  'color-wheel',
  'history',
  'hsv-slider',
  'swatch-card',
  'color-slot',
];
export const CanvasInWork = canvas('work', types);
export const CanvasInEdit = canvas('edit', types);
/**
 * Without types the canvas shows its message instead of rows, and the layout decides on the
 * wording and the height.
 */
export const EmptyCanvasInWork = canvas('work', []);
export const EmptyCanvasInEdit = canvas('edit', []);
