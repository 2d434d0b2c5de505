/*
 * Picks the element for a component instance and hands it the picker's state and callbacks. Slider
 * types are recognised first, by the mode the catalog gives for them; the other types go through a
 * switch. Sliders, the wheel and the hidden colour panel deal with the interaction port
 * themselves, while the slot, the history and the swatch card are wrapped in RestingPlace, which
 * reports the pointer for them. A type that matches nothing gets a picture during an edit and a
 * line of text otherwise.
 */
import { useMemo } from 'react';
import type { ColorWheelStyle } from '../../../../common/picker/colorModes';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import { t, translateName } from '../../../kit/translations';
import { getBoundSwatchCardId } from '../../state/cards/swatchCardBinding';
import { swatchCards } from '../../state/cards/swatchCardStore';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  getColorPickerComponentTranslationKey,
  getColorPickerComponentWheelMode,
  getColorPickerComponentWheelStyle,
  getColorValueSliderMode,
} from '../../state/tabs/componentCatalog';
import type {
  ColorPickerComponentInstance,
  ColorPickerComponentMode,
} from '../../state/tabs/homeTab';
import type { ColorPickerInteractionPort } from '../../sync/routing/createColorPickerMorvaneTargetRouter';
import { setColorPickerHoveredTarget } from '../../sync/routing/setColorPickerHoveredTarget';
import { ColorWheelIndex } from '../../wheels/ColorWheelIndex';
import { LegacyColorSlotConnector } from '../connectors/LegacyColorSlotConnector';
import { LegacyColorValueSliderConnector } from '../connectors/LegacyColorValueSliderConnector';
import { LegacyHistoryConnector } from '../connectors/LegacyHistoryConnector';
import { LegacySwatchCardConnector } from '../connectors/LegacySwatchCardConnector';
import { ComponentPlaceholder } from './ComponentPlaceholder';
import { HiddenColorPanel } from './HiddenColorPanel';
import { RestingPlace } from './RestingPlace';

export interface ComponentContentProps {
  tabId: string;
  component: ColorPickerComponentInstance;
  windowMode: ColorPickWindowMode;
  /**
   * Size, theme and layoutMode are not taken out one by one below; they travel together as `look`
   * to the child components.
   */
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  layoutMode: ColorPickerLayoutMode;
  interactionPort: ColorPickerInteractionPort;
  /**
   * The children report only the new mode or style. The instance id is added here, so one handler
   * can serve many components.
   */
  onComponentModeChange: (instanceId: string, mode: ColorPickerComponentMode) => void;
  onComponentWheelStyleChange: (instanceId: string, wheelStyle: ColorWheelStyle) => void;
}

/** The component that an instance on a tab names, joined to the picker's state. */
export function ComponentContent({
  tabId,
  component,
  windowMode,
  interactionPort,
  onComponentModeChange,
  onComponentWheelStyleChange,
  ...look
}: ComponentContentProps) {
  const { componentType, instanceId } = component;
  // Kept stable because RestingPlace builds its target from it and registers that target in an
  // effect. A new object at each render would end and renew the registration each time. As a hook
  // it must also stand before the early return for sliders.
  const scope = useMemo(() => ({ windowMode, tabId, instanceId }), [windowMode, tabId, instanceId]);
  const sliderMode = getColorValueSliderMode(componentType);
  // The mode does two jobs: it tells that the type is a slider, and it tells the connector which
  // kind to show. A falsy result sends the type on to the switch.
  if (sliderMode) {
    return (
      <LegacyColorValueSliderConnector
        {...look}
        scope={scope}
        mode={sliderMode}
        onTargetEnter={target => setColorPickerHoveredTarget(interactionPort, target)}
        onTargetLeave={() => setColorPickerHoveredTarget(interactionPort, null)}
        onTargetFocus={interactionPort.acquireFocusedTarget}
        onTargetBlur={interactionPort.releaseFocusedTarget}
        onTargetGone={interactionPort.forgetTarget}
      />
    );
  }
  switch (componentType) {
    case 'color-wheel':
      return (
        <ColorWheelIndex
          {...look}
          scope={scope}
          interactionPort={interactionPort}
          mode={getColorPickerComponentWheelMode(component)}
          wheelStyle={getColorPickerComponentWheelStyle(component)}
          onModeChange={mode => onComponentModeChange(instanceId, mode)}
          onWheelStyleChange={style => onComponentWheelStyleChange(instanceId, style)}
        />
      );
    // Takes the whole component, since the panel reads its mode and passes it on to the
    // placeholder during an edit.
    case 'hidden-color-panel':
      return (
        <HiddenColorPanel
          {...look}
          component={component}
          scope={scope}
          interactionPort={interactionPort}
          onModeChange={mode => onComponentModeChange(instanceId, mode)}
        />
      );
    // The connector gets neither scope nor port; the wrapper registers the target, with the
    // component type as its kind.
    case 'color-slot':
      return (
        <RestingPlace kind={componentType} {...{ scope, interactionPort }}>
          <LegacyColorSlotConnector {...look} />
        </RestingPlace>
      );
    case 'history':
      return (
        <RestingPlace kind={componentType} {...{ scope, interactionPort }}>
          <LegacyHistoryConnector {...look} />
        </RestingPlace>
      );
    // The instance keeps only its config. The card's id is worked out from the current card list
    // at each render, so a change of the cards can change the binding.
    case 'swatch-card':
      return (
        <RestingPlace kind={componentType} {...{ scope, interactionPort }}>
          <LegacySwatchCardConnector
            {...look}
            boundCardId={getBoundSwatchCardId(swatchCards.value, component.config)}
          />
        </RestingPlace>
      );
    // Here the layout mode decides: 'edit' shows the placeholder picture, any other mode the
    // translated name followed by a notice.
    default:
      return look.layoutMode === 'edit' ? (
        <ComponentPlaceholder component={component} {...look} />
      ) : (
        <p className="px-4 text-center text-xs opacity-60">
          {translateName(getColorPickerComponentTranslationKey(componentType))}{' '}
          {t('ColorPick.componentPlaceholderBlock')}
        </p>
      );
  }
}
