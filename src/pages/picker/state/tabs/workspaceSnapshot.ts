/*
 * Defines and validates the layout that the page and the device service exchange, and derives its
 * types from the schemas. The object schemas check the shape of each value, and two refinements
 * add rules that span several values: one within a tab, one across the workspace. Broken identity
 * rules are collected as issues with a path, so that one parse can tell several of them.
 */
import { z } from 'zod';
import { COLOR_PICKER_COMPONENT_TYPES, type ColorPickerComponentType } from './componentCatalog';

/** Any type counts: the device service may know components that this page does not. */
const colorPickComponentTypeSchema = z.string().min(1);
const colorPickKnownComponentTypeSchema = z.enum(COLOR_PICKER_COMPONENT_TYPES);

/**
 * Decides whether the page can treat a component as its own; a type that fails here is still valid
 * in a snapshot if it is not empty.
 */
export function isColorPickKnownComponentType(type: string): type is ColorPickerComponentType {
  return colorPickKnownComponentTypeSchema.safeParse(type).success;
}

/** A component as a layout stores it; its `order` is its place in the tab. */
const colorPickWorkspaceComponentSchema = z.object({
  instanceId: z.string().min(1),
  componentType: colorPickComponentTypeSchema,
  order: z.int().min(0),
  config: z.record(z.string(), z.unknown()),
});
export type ColorPickWorkspaceComponent = z.infer<typeof colorPickWorkspaceComponentSchema>;

const colorPickWorkspaceTabSchema = z
  .object({
    tabId: z.string().min(1),
    title: z.string().min(1),
    height: z.int().optional(),
    componentInstances: z.array(colorPickWorkspaceComponentSchema),
  })
  .superRefine(({ componentInstances }, context) => {
    // Created anew for each tab, so the same `instanceId` may occur in two different tabs.
    const seen = new Set<string>();
    componentInstances.forEach(({ instanceId, order }, index) => {
      const issueAt = (field: string, message: string) =>
        context.addIssue({ code: 'custom', path: ['componentInstances', index, field], message });
      if (seen.has(instanceId)) issueAt('instanceId', 'instanceId is taken in this tab');
      // Orders must run 0, 1, 2 and so on without gaps. Code that removes or inserts components
      // has to renumber them before parsing.
      if (order !== index) issueAt('order', "order is not the component's place in the tab");
      seen.add(instanceId);
    });
  });

export const colorPickWorkspaceSnapshotSchema = z
  .object({
    revision: z.int().min(0),
    activeTabId: z.string().min(1),
    tabs: z.array(colorPickWorkspaceTabSchema).min(1),
  })
  .superRefine(refineColorPickWorkspaceIdentity);
/** The layout of a picker as the page and the device service exchange it. */
export type ColorPickWorkspaceSnapshot = z.infer<typeof colorPickWorkspaceSnapshotSchema>;

function refineColorPickWorkspaceIdentity(
  { activeTabId, tabs }: { activeTabId: string; tabs: { tabId: string }[] },
  context: z.RefinementCtx,
): void {
  const seen = new Set<string>();
  tabs.forEach(({ tabId }, index) => {
    // The first holder of an id passes; each later tab with the same id gets an issue.
    if (seen.has(tabId)) {
      const message = '工作区内的 tabId 不可重复';
      context.addIssue({ code: 'custom', path: ['tabs', index, 'tabId'], message });
    }
    seen.add(tabId);
  });
  // Has to follow the loop, as `seen` holds the ids of all tabs only then.
  if (!seen.has(activeTabId)) {
    const message = 'activeTabId 必须存在于 tabs 中';
    context.addIssue({ code: 'custom', path: ['activeTabId'], message });
  }
}
