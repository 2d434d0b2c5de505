/*
 * Draws the open path of the panel's tree as one to three columns side by side. The path, the
 * selected key's function and the visible tree are read from shared state on each render; clicks
 * go back to the panel with the depth of their column (0, 1 or 2), and the changed path then
 * decides which columns exist and how wide they are. The column wrapper animates the widths, and
 * this component shifts the whole row.
 */
import { AnimatePresence, motion } from 'motion/react';
import { getBuiltInPanelVisibleChildren } from '../tree/panelTreeContext';
import { getBuiltInTreeNodeId } from '../tree/treeNodes';
import { BuiltInDrawerColumn } from './BuiltInDrawerColumn';
import { BuiltInFunctionList } from './BuiltInFunctionList';
import { currentLevelFromPath, type FunctionsPanel } from './createFunctionsPanel';
import { panelTreeContext, selectedFunctionNodeId, shownKeyType } from './panelTree';
import { ThirdLevelCard } from './ThirdLevelCard';
import { drawerMotionTransition } from './transitions';

const BUILT_IN_DRAWER_CONTENT_WIDTH = 420;
/**
 * The first column beside the second: widthBeside(171) = 420 - 171 - 1 = 248, so both together
 * take 419 of the 420 px.
 */
const FIRST_LEVEL_COLLAPSED_WIDTH = 171;
/**
 * The second column beside the third, which gets 420 - 170 - 1 = 249 px.
 */
const SECOND_LEVEL_COLLAPSED_WIDTH = 170;
/** Of two columns beside each other. */
const widthBeside = (width: number) => BUILT_IN_DRAWER_CONTENT_WIDTH - width - 1;

interface BuiltInDrawerProps {
  panel: FunctionsPanel;
  reduceMotion: boolean;
}

/** The library in up to three columns; the third pushes the first out to the left. */
export function BuiltInDrawer({ panel, reduceMotion }: BuiltInDrawerProps) {
  const context = panelTreeContext.value;
  const selectedId = selectedFunctionNodeId.value;
  const [firstOpenId, secondOpenId] = panel.expandedPath.value;
  const level = currentLevelFromPath(panel.expandedPath.value);

  const firstChildren = getBuiltInPanelVisibleChildren(context, firstOpenId);
  // One child with visible children of its own is enough to make the second column a plain list.
  // If there is none, it holds the last level and is drawn as the card that the third column uses.
  const hasSubcategories = firstChildren.some(
    node => getBuiltInPanelVisibleChildren(context, getBuiltInTreeNodeId(node)).length > 0,
  );
  const SecondList = hasSubcategories ? BuiltInFunctionList : ThirdLevelCard;
  // Selecting a key of another type changes transitionKey, which makes the columns exchange their
  // content; 'all' stands for no type.
  const column = { transitionKey: shownKeyType.value ?? 'all', reduceMotion };
  const anchor = {
    anchorTarget: panel.anchorTarget.value,
    onAnchorHandled: panel.endAnchoring,
  };

  // At level 3 the columns are 171, 170 and 249 px wide, and the shift by -171 leaves the last two
  // in view. An open category takes the active mark of its column, and the selected function gets
  // it where nothing further is open.
  return (
    <motion.div
      className="flex h-full"
      // The Tab key finds only what can be seen: not under the search results, nor what is pushed out.
      inert={panel.searchResults.value.isOpen}
      initial={false}
      animate={{ x: level === 3 ? -FIRST_LEVEL_COLLAPSED_WIDTH : 0 }}
      transition={reduceMotion ? { duration: 0 } : drawerMotionTransition}
    >
      <AnimatePresence initial={false}>
        <BuiltInDrawerColumn
          key="first"
          width={level === 1 ? BUILT_IN_DRAWER_CONTENT_WIDTH : FIRST_LEVEL_COLLAPSED_WIDTH}
          inert={level === 3}
          {...column}
        >
          <BuiltInFunctionList
            nodes={context.visibleTree}
            activeId={firstOpenId ?? selectedId}
            onItemClick={node => panel.chooseNode(node, 0)}
            {...anchor}
          />
        </BuiltInDrawerColumn>
        {firstOpenId && (
          <BuiltInDrawerColumn
            key="second"
            width={
              level === 2 ? widthBeside(FIRST_LEVEL_COLLAPSED_WIDTH) : SECOND_LEVEL_COLLAPSED_WIDTH
            }
            isBeside={level === 2}
            {...column}
          >
            <SecondList
              // Another category starts at its top.
              key={firstOpenId}
              nodes={firstChildren}
              activeId={secondOpenId ?? selectedId}
              onItemClick={node => panel.chooseNode(node, 1)}
              {...anchor}
            />
          </BuiltInDrawerColumn>
        )}
        {secondOpenId && (
          <BuiltInDrawerColumn
            key="third"
            width={widthBeside(SECOND_LEVEL_COLLAPSED_WIDTH)}
            isBeside
            {...column}
          >
            <ThirdLevelCard
              key={secondOpenId}
              nodes={getBuiltInPanelVisibleChildren(context, secondOpenId)}
              activeId={selectedId}
              onItemClick={node => panel.chooseNode(node, 2)}
              {...anchor}
            />
          </BuiltInDrawerColumn>
        )}
      </AnimatePresence>
    </motion.div>
  );
}
