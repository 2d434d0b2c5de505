import { DropdownMenu } from 'radix-ui';
import { Button } from '../../../kit/Button';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { ChosenMark } from '../../ui/ChosenMark';
import { type FeedbackType, feedbackMenuConfig, type Level } from './feedbackLevels';

interface PresetKeyFeedbackMenuProps {
  type: FeedbackType;
  value: number;
  onChange: (level: Level) => void;
  /** Inside a menu its arrow keys lead to the levels, too. */
  isInMenu?: boolean;
}

/** Stays open when a level is chosen, so that the user can feel the next one. */
export function PresetKeyFeedbackMenu({
  type,
  value,
  onChange,
  isInMenu = false,
}: PresetKeyFeedbackMenuProps) {
  return (
    <div className="flex flex-col gap-1">
      {feedbackMenuConfig[type].map(({ level, textKey, icon }) => {
        const entry = (
          <Button
            key={level}
            type="button"
            variant="ghost"
            aria-current={level === value}
            className="justify-start gap-2 px-2 font-normal text-[13px]"
            onClick={event => {
              event.stopPropagation();
              onChange(level);
            }}
          >
            <MvDynamicIcon name={icon} size={18} />
            <span className="mr-6">{t(textKey)}</span>
            {level === value && <ChosenMark className="ml-auto" />}
          </Button>
        );
        if (!isInMenu) return entry;
        return (
          <DropdownMenu.Item key={level} asChild onSelect={event => event.preventDefault()}>
            {entry}
          </DropdownMenu.Item>
        );
      })}
    </div>
  );
}
