/*
 * Lays out an array of blocks, either in a scrolling AppList or, with scrollEnabled false, in a
 * plain view. Both ways use the same renderItem, which wraps a block in its container and leaves
 * the drawing to the function from useBlockRenderer. The config hash from the store is the key of
 * the outer view or list, so a new hash mounts the blocks afresh. Pressing the tab scrolls the
 * list up through a ref.
 */
import { type ReactNode, useCallback, useRef } from 'react';
import { type ListRenderItemInfo, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useWindowWidth } from '@/config/theme/windowSize';
import { drawnBy } from '@/hooks/HookComponent';
import { getTabBarAvoidingStyle } from '@/navigation/tabBarAvoiding';
import { type TabNavigation, useTabPress } from '@/navigation/useTabPress';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppList, type AppListProps } from '@/ui/lists/AppList';
import type { ListHandle } from '@/ui/lists/listHandle';

import type { DrawnBlock } from './types';
import { type RendererOptions, useBlockRenderer } from './useBlockRenderer';

interface Props extends RendererOptions {
  blocks: readonly DrawnBlock[];
  blocksLoading?: boolean;
  navigation: RendererOptions['navigation'] & TabNavigation;
  route?: { params?: object };
  onRefresh?(): void;
  style?: StyleProp<ViewStyle>;
  scrollEnabled?: boolean; // without it the blocks stand in the scroll view of the screen
  initialNumToRender?: number;
  width?: number; // points for each block
  wrapStyle?: ViewStyle;
  norvelWrapStyle?: StyleProp<ViewStyle>;
  renderBeforeBlocks?: (() => ReactNode) | null;
  listProps?: Partial<AppListProps<DrawnBlock>>;
}

/** Cards reach beyond their box with shadows. */
const overflowing = ['fxapp/posts', 'fxapp/courses', 'fxapp/groups', 'fxapp/qlinks'];

/** Widgets end with a line; a text or picture after one needs room of its own. */
const isWidget = (block: DrawnBlock | undefined) => block?.type.startsWith('fxapp/') ?? false;

/**
 * Type, place and style make the key, for example core/heading0{} for an unstyled heading at the
 * top. A changed style mounts the block anew, while other changed fields reach the mounted one as
 * new props.
 */
const keyExtractor = ({ type, style }: DrawnBlock, index: number) =>
  `${type}${index}${JSON.stringify(style ?? {})}`;

/**
 * A list with an inset at its top starts at a negative offset, so 0 could stop short of the
 * beginning.
 */
const farAbove = { offset: -500, animated: true };
/**
 * One object for all renders, so the list doesn't get a new prop each time.
 */
const noTexts = {};

/** Content made of blocks, as the site's editor knows them. */
export function BlocksList(props: Props) {
  const usualWidth = useWindowWidth() - 30;
  const { blocks, blocksLoading = false, scrollEnabled = true, listProps = {}, route } = props;
  const { width = usualWidth, wrapStyle, norvelWrapStyle, renderBeforeBlocks } = props;
  const { global, colors } = useTheme();
  const hash = useAppSelector(state => state.config.hash);
  const renderBlock = useBlockRenderer(props);
  const list = useRef<ListHandle>(null);
  useTabPress(props.navigation, () => list.current?.scrollToOffset(farAbove));
  const isWaiting = Boolean(listProps.ListFooterComponent); // it stands for what is on its way

  // The first block has nothing before it: blocks[-1] is undefined, which isWidget answers with
  // false. What renderBeforeBlocks draws stands inside the first item, so it is absent when there
  // are no blocks.
  const renderItem = useCallback(
    ({ item, index }: Pick<ListRenderItemInfo<DrawnBlock>, 'item' | 'index'>) => (
      <View
        style={[
          overflowing.includes(item.type)
            ? global.blockListItemVisibleContainer
            : global.blockListItemContainer,
          isWidget(blocks[index - 1]) && !isWidget(item) && styles.afterWidget,
        ]}
      >
        {index === 0 ? drawnBy(renderBeforeBlocks, undefined, null) : null}
        {renderBlock(
          item,
          index,
          width,
          wrapStyle,
          norvelWrapStyle,
          index === blocks.length - 1,
          {},
          false,
          true,
        )}
      </View>
    ),
    [global, renderBeforeBlocks, renderBlock, width, wrapStyle, norvelWrapStyle, blocks],
  );

  // No list is mounted here, so the ref stays null and a tab press does nothing; listProps and
  // onRefresh aren't used by this branch either.
  if (!scrollEnabled)
    return (
      <View key={hash} style={props.style}>
        {blocks.map((item, index) => (
          <View key={keyExtractor(item, index)}>{renderItem({ item, index })}</View>
        ))}
      </View>
    );
  // listProps are spread first, so the props written after them win, and the style that avoids the
  // tab bar comes last because it is worked out from the caller's contentContainerStyle.
  return (
    <View style={[styles.fill, props.style]}>
      <AppList
        {...listProps}
        key={hash}
        innerRef={list}
        global={global}
        loaded={!blocksLoading && !isWaiting}
        loading={isWaiting}
        progressViewOffset={listProps.contentInset?.top ?? 110}
        keyExtractor={keyExtractor}
        testID="list"
        initialNumToRender={props.initialNumToRender ?? 10}
        refreshColor={colors.textIconColor}
        renderItem={renderItem}
        data={blocks}
        refreshing={blocksLoading}
        onRefresh={props.onRefresh}
        emptyText={noTexts}
        removeClippedSubviews={false}
        {...getTabBarAvoidingStyle(route, StyleSheet.flatten(listProps.contentContainerStyle))}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, afterWidget: { paddingTop: 25 } });
