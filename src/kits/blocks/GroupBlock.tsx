/*
 * Draws the blocks nested in a group, on a box of their own when there is a gradient or a
 * background that differs from the page's. `nestedBlocks` gives the children, and each is drawn
 * through `renderBlock` from the props, which gets the group's style along with it. For a group of
 * type `flex`, `flexLayout` adds two styles: one for the ground that holds the children and one
 * for the view around each child.
 */
import { useMemo } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { fromPhp } from '@/common/records';
import type { BlockStyle } from '@/records/pages';

import { BlockGround } from './BlockGround';
import { crossSideOf, sideOf } from './blockStyle';
import { nestedBlocks } from './data/nestedBlocks';
import type { BlockProps } from './types';

/**
 * Children of these types get the visible container style instead of the usual one.
 */
const overflowing = ['fxapp/courses', 'fxapp/groups', 'fxapp/qlinks'];

/** Rows and stacks: what the editor says of the group, and of the block around it, as flex layout. */
function flexLayout(style: Partial<BlockStyle>, outer: Partial<BlockStyle> | undefined, isBoxed: boolean) {
  const isStack = style.orientation === 'vertical';
  const flexDirection = isStack ? 'column' : 'row';
  // Without a surrounding style everything stretches, whatever alignment is given. `space-between`
  // has no counterpart across the axis, so it becomes `baseline`.
  const across = (align: unknown) => {
    if (!align || !outer) return 'stretch';
    return align === 'space-between' ? 'baseline' : crossSideOf(align);
  };
  // For the view around each child. Its alignment comes from the outer block, while direction and
  // wrapping are the group's own: with `wrap` children keep their own size, else they share the
  // room equally.
  const cell: ViewStyle = {
    ...(style.flexWrap === 'wrap' ? styles.ownSize : styles.share),
    flexDirection,
    ...(outer && {
      alignItems: across(outer.justifyContent),
      alignContent: sideOf(outer.justifyContent) ?? 'flex-start',
    }),
    ...(!isStack && { alignSelf: 'center' }),
  };
  // For the ground itself. It stands last in the style list there, so its paddings replace those
  // of `styles.box`.
  const container: ViewStyle = {
    flexDirection,
    flexWrap: isStack ? 'nowrap' : 'wrap',
    alignItems: across(style.align),
    justifyContent: sideOf(style.align) ?? 'flex-start',
    paddingHorizontal: 0,
    paddingTop: isBoxed ? 15 : 0, // on a ground as much as texts leave below them
    paddingBottom: 0,
  };
  return { cell, container };
}

/** Blocks that belong together, on a ground of their own when they have one. */
export function GroupBlock(props: BlockProps) {
  const { block, viewWidth, wrapStyle, norvelWrapStyle, parentStyle, global, colors } = props;
  // Worked out anew when the block changes, not on each render.
  const children = useMemo(() => nestedBlocks(block), [block]);
  const style = fromPhp(block.style);
  const { gradient, backgroundColor } = style;
  // Ignores case and also matches a longer value that contains the page's colour; such a
  // background gets no box.
  const isPageColor = backgroundColor?.toLowerCase().includes(colors.bodyFrontBg.toLowerCase());
  const isBoxed = Boolean(gradient || (backgroundColor && !isPageColor));
  const layout = style.type === 'flex' ? flexLayout(style, parentStyle, isBoxed) : undefined;
  // A text in a row breaks where its place ends; browsers don't see to that by themselves.
  const childWrap = layout?.cell.flexDirection === 'row' ? { ...wrapStyle, flexShrink: 1 } : wrapStyle;
  return (
    <BlockGround
      gradient={gradient}
      style={[{ backgroundColor }, isBoxed && styles.box, wrapStyle, layout?.container]}
    >
      {children.map((child, index) => (
        <View
          key={`${child.generatedId}${index}`}
          style={[
            overflowing.includes(child.type)
              ? global.blockListItemVisibleContainer
              : global.blockListItemContainer,
            layout?.cell,
          ]}
        >
          {props.renderBlock(
            child,
            index,
            isBoxed ? viewWidth - 60 : viewWidth,
            childWrap,
            norvelWrapStyle,
            index === children.length - 1,
            style,
            true,
          )}
        </View>
      ))}
    </BlockGround>
  );
}

/**
 * Margin and padding of the box take 15 + 15 points at each side, which is the 60 taken from the
 * children's `viewWidth`. Change them together.
 */
const styles = StyleSheet.create({
  box: { margin: 15, paddingVertical: 24, paddingHorizontal: 15 },
  share: { flex: 1 },
  ownSize: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', maxWidth: '100%' },
});
