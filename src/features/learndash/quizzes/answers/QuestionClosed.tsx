import { type ComponentProps, lazy, Suspense, useMemo, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { htmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { GlobalStyle } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import type { DomVisitors } from '@/content/html/dom';
import { elementDomTempering } from '@/content/html/domTempering';
import type { HtmlRendererOptions, HtmlRenderers } from '@/content/html/renderer';
import { inputRenderer } from '@/content/html/renderers/inputRenderer';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLinking } from '@/navigation/links/useLinking';
import { useTheme } from '@/store/useTheme';
import { wrapQuestionHtml } from '@/store/viewModels/wrapQuestionHtml';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { AnswerInputProps } from '../types';
import { clozeTexts, fillGaps, optionsOf, untouched, writeGaps } from './answerStates';
import { flowAroundGaps, gapStyles } from './gapLines';
import { useFirstAnswer } from './useFirstAnswer';

const QuestionClosedWebView = lazy(() =>
  import('./QuestionClosedWebView').then(found => ({ default: found.QuestionClosedWebView })),
);

interface ClozeProps {
  contentId: string;
  source: { html: string };
  isWebView: boolean;
  inputChange(gap: string, text: string): void;
  typography: GlobalStyle['typography'];
  webViewStyle: StyleProp<ViewStyle>;
  htmlStylesCss: string;
  htmlAdjustedCss: string;
  tagsStyles: ComponentProps<typeof CustomHTML>['tagsStyles'];
  baseStyle: StyleProp<TextStyle>;
  computedWidth: number;
  domVisitors: DomVisitors;
  renderersProps: HtmlRendererOptions;
  renderers: HtmlRenderers;
}

const QuestionClosedComponent = (props: ClozeProps) =>
  props.isWebView ? (
    <Suspense>
      <QuestionClosedWebView {...props} />
    </Suspense>
  ) : (
    <CustomHTML
      source={props.source}
      allowedAllTags
      contentWidth={props.computedWidth}
      tagsStyles={props.tagsStyles}
      classesStyles={gapStyles}
      baseStyle={props.baseStyle}
      domVisitors={props.domVisitors}
      renderersProps={props.renderersProps}
      renderers={props.renderers}
    />
  );

/** `sendValueToBridge` is the web page's own; natively drawn fields don't need it. */
const field = (gap: number, count: number, text: string) => {
  const label = htmlEntities.encode(t('quiz:gapLabel', { number: gap + 1, total: count }));
  return (
    `<input name="${gap}" size="22" type="text" autocomplete="off" autocorrect="off" spellcheck="false" ` +
    `oninput="sendValueToBridge(this)" aria-label="${label}" value="${htmlEntities.encode(text)}">`
  );
};

/** A text with gaps to fill in. The gaps keep their texts: nothing is drawn again while the member writes. */
export function QuestionClosed(props: AnswerInputProps) {
  const { object, questionState, navigation } = props;
  const { global, colors, typography, tagsStyles, htmlStylesCss, htmlAdjustedCss } = useTheme();
  const computedWidth = useWindowWidth() - 66;
  const linking = useLatest(useLinking(navigation));
  const { quizApi, quizAnswersApi } = getExternalCodeSetup();
  const isWebView = quizApi.questionClosedRenderMode === 'webview';

  const [texts] = useState(() => clozeTexts(object));
  const [first] = useState(() => {
    const stored = questionState?.questionInternalState.inputs;
    return texts.slice(1).map((_text, gap) => stored?.[gap] ?? null);
  });
  const empty = first.map(() => null);
  useFirstAnswer(props, untouched({ inputs: empty }, empty));

  const inputs = useRef<readonly (string | null)[]>(first);
  const update = useLatest(props.updateQuestionState);
  const [inputChange] = useState(() => (name: string, text: string) => {
    const gap = Number(name);
    if (!(gap in inputs.current)) return;
    inputs.current = inputs.current.map((before, place) => (place === gap ? text : before));
    update.current(writeGaps(inputs.current));
  });

  const css = `${htmlAdjustedCss}${htmlStylesCss}
    body { margin: 0; overflow: hidden; background-color: ${colors.bodyFrontBg}; color: ${colors.textColor}; }
    input { display: inline; -webkit-appearance: none; height: 24px; font-size: 17px; color: ${colors.textColor}; background-color: ${colors.bodyBg};
      border: 1px solid ${colors.borderColor}; vertical-align: bottom; }`;
  const domVisitors = useMemo<DomVisitors>(() => {
    const sizeFrames = elementDomTempering(computedWidth);
    return {
      onElement: node => node.name === 'iframe' && sizeFrames(node),
      onDocument: flowAroundGaps,
    };
  }, [computedWidth]);
  const source = useMemo(() => {
    const html = fillGaps(texts, gap => field(gap, first.length, first[gap] ?? ''));
    return { html: isWebView ? wrapQuestionHtml(html, css) : html };
  }, [texts, first, isWebView, css]);
  const renderers = useMemo(() => ({ input: inputRenderer(inputChange, styles.gap) }), [inputChange]);
  const renderersProps = {
    a: {
      onPress: (event: unknown, url: string) => void linking.current.attemptDeepLink(false)(event, url),
    },
  };
  return (
    <View style={[global.courseRoundBox, props.style]}>
      <HookComponent
        Custom={quizAnswersApi.QuestionClosedComponent}
        Default={QuestionClosedComponent}
        contentId={optionsOf(object)[0]?.title ?? ''}
        source={source}
        isWebView={isWebView}
        inputChange={inputChange}
        typography={typography}
        webViewStyle={styles.webView}
        htmlStylesCss={css}
        htmlAdjustedCss={htmlAdjustedCss}
        tagsStyles={tagsStyles}
        baseStyle={global.content}
        computedWidth={computedWidth}
        domVisitors={domVisitors}
        renderersProps={renderersProps}
        renderers={renderers}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  webView: { backgroundColor: 'transparent' },
  gap: { minHeight: 44, paddingHorizontal: 8, marginVertical: 4 },
});
