/*
 * Renders a question's title either as native blocks or as HTML, depending on shouldRenderBlocks.
 * Both ways get a width that fits the place, a popup or a quiz card. The HTML way goes through
 * HookComponent, with a custom title looked up under the caller's hookApi, and sends link presses
 * to the app's own linking.
 */
import { memo, useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import { prepareHtml } from '@/common/html';
import { getReferer } from '@/config/build/predicates';
import type { GlobalStyle } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import { elementDomTempering } from '@/content/html/domTempering';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { imgRendererSvg } from '@/content/html/renderers/imgRenderer';
import { sourceRenderer } from '@/content/html/renderers/sourceRenderer';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup, getHookApiByName } from '@/hooks/registry';
import { BlocksList } from '@/kits/blocks/BlocksList';
import { useLinking } from '@/navigation/links/useLinking';
import { useTheme } from '@/store/useTheme';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { isSpareLink } from '../../spareLinks';
import type { QuestionTitleProps } from '../types';

interface TitleProps {
  tagsStyles: GlobalStyle['tagsStyles'];
  baseFontStyle: ReturnType<GlobalStyle['baseFontStyle']>;
  html: string;
  imageMaxWidth: number;
  onLinkPress(event: unknown, url: string): void;
  classesStyles: typeof alignments;
  colors: GlobalStyle['colors'];
  navigation: object;
}

/**
 * The keys are class names found in the HTML, so they have to match the markup letter for letter.
 * TitleProps takes its type from this object.
 */
const alignments = {
  alignright: { alignSelf: 'flex-end' },
  alignleft: { alignSelf: 'flex-start' },
  aligncenter: { alignSelf: 'center' },
} as const;

/**
 * One width, imageMaxWidth, serves the content, the element visitor, the iframes and the media
 * sources. If one of them got another value, its part of the title could stick out of the card.
 */
const HTMLTitle = (props: TitleProps) => {
  const { html, imageMaxWidth, onLinkPress, colors, navigation } = props;
  return (
    <CustomHTML
      source={{ html }}
      allowedAllTags
      ignoreDomNode={isSpareLink}
      contentWidth={imageMaxWidth}
      tagsStyles={props.tagsStyles}
      classesStyles={props.classesStyles}
      baseStyle={props.baseFontStyle}
      domVisitors={{ onElement: elementDomTempering(imageMaxWidth) }}
      renderersProps={{ a: { onPress: onLinkPress } }}
      renderers={{
        img: imgRendererSvg(),
        iframe: iframeRender(getReferer(), false, false, true, imageMaxWidth),
        source: sourceRenderer(
          navigation as Parameters<typeof sourceRenderer>[0],
          colors,
          imageMaxWidth,
          styles.media,
          styles.media,
        ),
      }}
    />
  );
};

/** The question itself, in a card of the quiz or in a sheet. */
export const QuestionTitle = memo(function QuestionTitle(props: QuestionTitleProps) {
  // The component is memoized, so it renders again only when a prop, the theme, the window width
  // or something else its hooks watch has changed. Callers gain from this only if they pass stable
  // props.
  const { title, titleNative, shouldRenderBlocks, isPopup = false, hookApi, navigation } = props;
  const { baseFontStyle, colors, tagsStyles } = useTheme();
  const width = useWindowWidth();
  const linking = useLatest(useLinking(navigation));
  // Goes through linking.current at the time of the press, so the callback stays the same between
  // renders while the newest linking is used. The void drops the result: nothing here waits for
  // it.
  const press = useCallback(
    (event: unknown, url: string) => void linking.current.attemptDeepLink(false)(event, url),
    [linking],
  );
  // For a window 400 wide this is 400 * 0.9 - 50 = 310. Outside a popup the blocks get 400 - 68 =
  // 332 and the HTML starts from 400 - 70 = 330.
  const roomInPopup = width * 0.9 - 50;
  // The branch comes after all hooks, so the flag may change between renders without changing
  // their order. Scrolling is off because the blocks are part of a larger page.
  if (shouldRenderBlocks)
    return (
      <View style={styles.blocks}>
        <BlocksList
          blocks={titleNative}
          navigation={navigation}
          scrollEnabled={false}
          isContent
          customFontSize={20}
          width={isPopup ? roomInPopup : width - 68}
          wrapStyle={styles.block}
        />
      </View>
    );
  // The computed width is only a proposal: imageSize from the external setup receives it with the
  // popup flag, and what it returns is the width used.
  return (
    <HookComponent
      Custom={getHookApiByName(hookApi)?.HTMLQuestionTitle}
      Default={HTMLTitle}
      tagsStyles={tagsStyles}
      baseFontStyle={baseFontStyle(18)}
      html={prepareHtml(title)}
      imageMaxWidth={getExternalCodeSetup().questionApiHooks.imageSize(
        isPopup,
        isPopup ? roomInPopup : width - 70,
      )}
      onLinkPress={press}
      classesStyles={alignments}
      colors={colors}
      navigation={navigation}
    />
  );
});

const styles = StyleSheet.create({
  blocks: { marginBottom: 15 },
  block: { marginHorizontal: 0 },
  media: { marginBottom: 10 },
});
