/*
 * Draws the picture of an application, looked up by its process name, and tells callers whether
 * there is one.
 */
import { cn } from '../../kit/cn';
import { appNameToIconUrlMap } from '../icons/appPictures';

/**
 * Callers ask this first when they want a placeholder instead of nothing.
 */
export const hasAppPicture = (processName: string): boolean => processName in appNameToIconUrlMap;

/** Nothing for an application without a picture. */
export function AppPicture({
  processName,
  className,
}: {
  processName: string;
  className?: string;
}) {
  if (!hasAppPicture(processName)) return null;
  return (
    <img
      src={appNameToIconUrlMap[processName]}
      alt=""
      draggable={false}
      className={cn('size-full', className)}
    />
  );
}
