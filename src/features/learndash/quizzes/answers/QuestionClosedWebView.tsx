import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import type { GlobalStyle } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { blockExternalLinksClicks } from '@/content/webViews/bridge';
import { generateAssetsFontCss } from '@/content/webViews/fontCss';
import { ResizingWebView } from '@/content/webViews/ResizingWebView';
import { generateInjectCssScript, setTimeoutBlock, tryCatchBlock } from '@/content/webViews/scripts';

interface Props {
  contentId: string;
  source: { html: string };
  inputChange(gap: string, text: string): void;
  typography: GlobalStyle['typography'];
  webViewStyle: StyleProp<ViewStyle>;
  htmlStylesCss: string;
  htmlAdjustedCss: string;
}

const messageType = 'ON_NORVEL_INPUT_CHANGE';

const post = `window.ReactNativeWebView.postMessage(JSON.stringify({
  type: '${messageType}', inputName: input.name, inputValue: input.value
}));`;
const secondTry = setTimeoutBlock(tryCatchBlock(post, false), 300);
const bridge = tryCatchBlock(
  `document.sendValueToBridge = function (input) { try { ${post} } catch (error) { ${secondTry} } };`,
);

/** The text of one gap, if the message tells of one. */
function readGapMessage(message: string): [gap: string, text: string] | undefined {
  try {
    const { type, inputName, inputValue } = JSON.parse(message) as Record<string, unknown>;
    return type === messageType ? [String(inputName), String(inputValue)] : undefined;
  } catch {
    return undefined;
  }
}

/** The text with its gaps as a web page. It stays the same page however often the card is drawn. */
export function QuestionClosedWebView(props: Props) {
  const windowWidth = useWindowWidth();
  const [{ source, contentId, typography, htmlStylesCss, htmlAdjustedCss }] = useState(props);
  const [script] = useState(() => {
    const fonts = generateAssetsFontCss(typography.bodyText?.family ?? '');
    return `${bridge}\n${generateInjectCssScript(fonts, htmlStylesCss, htmlAdjustedCss)}`;
  });
  return (
    <ResizingWebView
      source={source}
      contentId={contentId}
      autoHeight
      width={windowWidth - 66}
      defaultHeight={20}
      startInLoadingState
      scrollEnabled={false}
      keyboardSuggestions={false}
      injectedJavaScript={script}
      onShouldStartLoadWithRequest={blockExternalLinksClicks()}
      onMessage={({ nativeEvent }) => {
        const change = readGapMessage(nativeEvent.data);
        if (change) props.inputChange(...change);
      }}
      style={[styles.page, props.webViewStyle]}
    />
  );
}

const styles = StyleSheet.create({ page: { maxWidth: '100%' } });
