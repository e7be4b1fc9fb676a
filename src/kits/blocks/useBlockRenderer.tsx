/*
 * Turns block records into elements, with one shared base of props for the whole list. The hook
 * gathers theme, store values and link handlers, then hands out a function that settles the letter
 * colour of a record, picks a drawing for its type and adds what belongs to this one block. Blocks
 * that hold others get a further renderer bound to their surroundings, so colour decisions travel
 * inward, while widths and wrap styles come as arguments. The renderer stays the same function
 * until the shared props, the passed navigation flag or the page option change.
 */
import { useMemo } from 'react';

import { fromPhp } from '@/common/records';
import { FeatureManager } from '@/config/features';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { windowSize } from '@/config/theme/windowSize';
import { orNothing } from '@/hooks/faults';
import { drawnBy } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLinking } from '@/navigation/links/useLinking';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import type { LoadRequest } from '@/platform/webView/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { AccessActionsWrapper } from './AccessActionsWrapper';
import { componentOf } from './blockTable';
import { ColumnsBlock } from './ColumnsBlock';
import { letterColor, readableBlock, type Surroundings, surroundingsIn } from './readableBlock';
import type { BlockComponentProps, DrawnBlock, RenderBlock } from './types';

/** Without the community plugin there is nobody to show. */
const communityTypes = ['fxapp/topics', 'fxapp/members', 'fxapp/forums', 'fxapp/groups', 'fxapp/activity'];

/** Other blocks open screens of the app by themselves. */
const leadsByLinks = (type: string) => type.startsWith('core/') || type === 'fxapp/qlinks';

/**
 * The renderer sets marginTop itself, which wins over marginVertical in React Native: a block with
 * this wrap has 15 points below it and 0 above, or 20 above when it is the first.
 */
const usualWrap = { marginVertical: 15 };
const topMargin = 20; // above the first block

/** A cover from edge to edge: a page that begins with one begins right at its header. */
const isWideCover = ({ type, style }: DrawnBlock) => type === 'core/cover' && fromPhp(style).align === 'full';

export interface RendererOptions {
  navigation: ScreenNavigation;
  isNavActive?: unknown;
  isContent?: boolean; // in the font of contents
  isPage?: boolean; // nothing but the header stands above the blocks
  customFontSize?: number;
}

/**
 * Without a size the theme's own object goes through, so nothing that compares it sees a change.
 * Any number, 0 included, gives copies; the shared theme is not written to.
 */
const withFontSize = (global: GlobalStyles, fontSize: number | undefined): GlobalStyles =>
  fontSize === undefined
    ? global
    : {
        ...global,
        content: { ...global.content, fontSize },
        linkContent: { ...global.linkContent, fontSize },
      };

type Common = Omit<
  BlockComponentProps,
  'block' | 'id' | 'viewWidth' | 'wrapStyle' | 'norvelWrapStyle' | 'parentStyle' | 'lastItem' | 'isNavActive'
>;

/** What is the same for all blocks of a list. The handlers stay the same functions as long as the list stands. */
function useCommonProps(options: RendererOptions): Common {
  const { navigation, isContent, customFontSize } = options;
  const { global, colors, calcFontSize } = useTheme();
  const dispatch = useAppDispatch();
  const auth = useAppSelector(state => state.auth);
  const palette = useAppSelector(state => state.settings.settings.branding?.styles?.gutenberg_classes);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  // Blocks made with perBlock may hold the first handlers that they got, so these look up
  // linking.current at the moment of the press and not when they are made.
  const linking = useLatest(useLinking(navigation));
  const handlers = useMemo(() => {
    const press = (event: unknown, url: string) => void linking.current.attemptDeepLink(false)(event, url);
    return {
      htmlHandleClicks: press,
      handleLinkClicks: press,
      onShouldStartLoadWithRequest: (request: LoadRequest) =>
        linking.current.onShouldStartLoadWithRequest(request),
    };
  }, [linking]);
  // The renderer depends on this object. A fresh one at each render would give a new renderer and
  // an empty store of colour looks each time.
  return useMemo(
    () => ({
      t,
      dispatch,
      navigation,
      auth,
      global: withFontSize(global, customFontSize),
      colors,
      colorClasses: fromPhp(palette) as Record<string, string>,
      calcFontSize,
      fontFamilyStyle: isContent ? global.contentText : {},
      toUserBasedOnSettings,
      ...handlers,
    }),
    [
      dispatch,
      navigation,
      auth,
      global,
      customFontSize,
      colors,
      palette,
      calcFontSize,
      isContent,
      toUserBasedOnSettings,
      handlers,
    ],
  );
}

/** For letters of another colour than the usual one. */
function inColor(common: Common, color: string): Common {
  // Copies each level that changes, because other blocks of the list go on using the same common
  // object.
  const { global, colors } = common;
  const { content, contentPlain, contentText, caption, linkContent } = global;
  return {
    ...common,
    colors: { ...colors, textColor: color },
    global: {
      ...global,
      content: { ...content, color },
      contentPlain: { ...contentPlain, color },
      contentText: { ...contentText, color },
      caption: { ...caption, color },
      linkContent: { ...linkContent, color },
    },
  };
}

function hasCustomersBlocks(): boolean {
  const { customBlockRenders, blockProps } = getExternalCodeSetup().blocksApi;
  return Object.keys(customBlockRenders).length + Object.keys(blockProps).length > 0;
}

/** Draws one block by its type: the customer's drawing of it, else the app's. */
export function useBlockRenderer(options: RendererOptions): RenderBlock {
  const common = useCommonProps(options);
  // Only a customer's blocks ask for it; ours would all be drawn anew with each visit.
  const isNavActive = hasCustomersBlocks() ? options.isNavActive : undefined;
  const { isPage = false } = options;
  return useMemo(() => {
    // One look for each letter colour: with black as the usual colour, three white blocks call
    // inColor once and share the result, and a black one gets common itself.
    const looks = new Map<string, Common>();
    const lookIn = (color: string) => {
      if (color === common.colors.textColor) return common;
      const look = looks.get(color) ?? inColor(common, color);
      looks.set(color, look);
      return look;
    };
    // Only makes a function, so the recursion goes as deep as blocks really draw their children.
    const renderIn =
      (around: Surroundings): RenderBlock =>
      (
        record,
        index,
        viewWidth = windowSize().width - 30,
        wrapStyle = usualWrap,
        norvelWrapStyle,
        lastItem,
        parentStyle,
        isGroupChild = false,
        isParentQuote = false,
      ) => {
        const { type } = record;
        const usual = common.colors.textColor;
        // Types outside core/ keep the usual colour, whatever surrounds them.
        const color = type.startsWith('core/') ? letterColor(record, around, usual) : usual;
        const block = readableBlock(record, color, usual);
        const renderBlock = renderIn(surroundingsIn(record, around));
        // Decides the top margin below: at index 0 a usual block gets 20, while a group's child or
        // a cover flush with the header gets 0; at index 3 it is 0 in any case. It is set after
        // the spread, so a marginTop from the caller does not count.
        const isFlush = isPage && isParentQuote && isWideCover(block);
        const props: BlockComponentProps = {
          ...lookIn(color),
          isNavActive,
          block,
          id: block.generatedId,
          viewWidth,
          wrapStyle: { ...wrapStyle, marginTop: index === 0 && !isGroupChild && !isFlush ? topMargin : 0 },
          norvelWrapStyle,
          lastItem,
          parentStyle,
        };
        const { customBlockRenders, blockProps } = getExternalCodeSetup().blocksApi;
        const custom = customBlockRenders[type];
        // Its result is an argument of drawnBy, so this runs also where a customer's drawing
        // exists. Only an exact false hides the community types; columns return before blockProps
        // is asked.
        const own = () => {
          if (FeatureManager.getIsPlatformEnabled() === false && communityTypes.includes(type)) return null;
          if (type === 'core/columns')
            return (
              <ColumnsBlock block={block} index={index} viewWidth={viewWidth} renderBlock={renderBlock} />
            );
          const Component = componentOf(block);
          if (!Component) return null;
          // A function that returns nothing leaves props in force, along with what it changed in
          // that very object. renderBlock and isParentQuote come after the spread, so changed
          // props cannot replace them.
          const changed = (orNothing(blockProps[type])(props) as BlockComponentProps | undefined) ?? props;
          return <Component {...changed} renderBlock={renderBlock} isParentQuote={isParentQuote} />;
        };
        const drawn = drawnBy(custom, props, own());
        return leadsByLinks(type) ? drawn : <AccessActionsWrapper>{drawn}</AccessActionsWrapper>;
      };
    return renderIn({});
  }, [common, isNavActive, isPage]);
}
