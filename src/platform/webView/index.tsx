import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type LayoutChangeEvent, Platform, StyleSheet, View } from 'react-native';
import { WebView as Kit, type WebViewProps as KitProps } from 'react-native-webview';

import { homeSource, isForMembers } from '../video/homeSource';
import { fileAt, isFile, mayLoad } from './filter';
import type { WebFile, WebSource, WebViewProps } from './types';

const isAndroid = Platform.OS === 'android';

/** Androids draw the texts of pages as large as the member reads. */
export const enlargesTexts = isAndroid;

/** Android's web view fetches files by itself and tells nobody: they are known by the end of their address. */
const isTakenAway = (url: string) => isAndroid && isFile(url);

/** A view that was opened for a file alone. */
function FileOnly({
  url,
  style,
  onFile,
}: {
  url: string;
  style: WebViewProps['style'];
  onFile(file: WebFile): void;
}) {
  const tell = useRef(onFile);
  useEffect(() => tell.current(fileAt(url, 0)), [url]);
  return <View style={style} />;
}

export function WebView(props: WebViewProps) {
  const { source, style, onFileDownload } = props;
  return onFileDownload && 'uri' in source && isTakenAway(source.uri) ? (
    <FileOnly url={source.uri} style={style} onFile={onFileDownload} />
  ) : (
    <GuardedPage {...props} />
  );
}

/** An iPhone's web view takes the member's token along on a redirect: it gets the address at its end. */
function GuardedPage(props: WebViewProps) {
  const { source } = props;
  const asked = !isAndroid && 'uri' in source && isForMembers(source) ? JSON.stringify(source) : undefined;
  const [found, setFound] = useState<WebSource>();
  useEffect(() => {
    if (asked === undefined) return undefined;
    let isWanted = true;
    const page = JSON.parse(asked) as Extract<WebSource, { uri: string }>;
    const show = (shown: WebSource) => isWanted && setFound(shown);
    homeSource(page).then(show, () => show(page)); // without a connection the view says so
    return () => {
      isWanted = false;
    };
  }, [asked]);
  if (asked === undefined) return <PageView {...props} />;
  return found ? (
    <PageView {...props} source={found} />
  ) : (
    <View style={props.style}>{props.renderLoading?.()}</View>
  );
}

/** Without its first line a page is laid out by old rules, by which it never gets lower than the view. */
const standardPage = (source: WebSource): WebSource =>
  'html' in source && !/^\s*<!doctype/i.test(source.html)
    ? { ...source, html: `<!doctype html>${source.html}` }
    : source;

function PageView(props: WebViewProps) {
  const { ref, source, originWhitelist, onShouldStartLoadWithRequest, ...rest } = props;
  const {
    keyboardSuggestions,
    opensKeyboard = false,
    style,
    onFileDownload,
    onOpenWindow,
    onError,
    onLoadEnd,
    renderError,
    ...shared
  } = rest;
  const { height: ownHeight, backgroundColor } = StyleSheet.flatten(style) ?? {};
  const kit = useRef<Kit>(null);
  const height = useRef(0);
  const isShown = useRef(false);
  // A phone short of memory ends pages: only a new view shows them again.
  const [lives, setLives] = useState(1);
  const revive = () => setLives(before => before + 1);
  useImperativeHandle(ref, () => ({
    injectJavaScript: script => kit.current?.injectJavaScript(script),
    requestFocus() {
      if (isAndroid) kit.current?.requestFocus();
    },
    reload: () => kit.current?.reload(),
    stopLoading: () => kit.current?.stopLoading(),
  }));
  const tellFile = (url: string) => onFileDownload?.(fileAt(url, isShown.current ? height.current : 0));

  const shouldStart: KitProps['onShouldStartLoadWithRequest'] = ({ mainDocumentURL, ...request }) => {
    // Androids ask only about what a page leads to, and leave out how it does.
    const asked = {
      ...request,
      navigationType: isAndroid ? 'other' : request.navigationType,
      mainDocumentUrl: mainDocumentURL,
    };
    if (!mayLoad(asked, { originWhitelist, onShouldStartLoadWithRequest })) return false;
    if (!onFileDownload || !isTakenAway(request.url)) return true;
    tellFile(request.url);
    return false;
  };

  return (
    <Kit
      {...shared}
      key={lives}
      ref={kit}
      onContentProcessDidTerminate={revive}
      onRenderProcessGone={revive}
      source={standardPage(source)}
      // The kit's own frame would take all the room that there is, or none.
      containerStyle={[ownHeight !== undefined && styles.sized, style]}
      style={[styles.page, backgroundColor !== undefined && { backgroundColor }]}
      // The kit would hand every other address to the system unasked.
      originWhitelist={['*']}
      allowFileAccess={false}
      hideKeyboardAccessoryView={keyboardSuggestions === false}
      keyboardDisplayRequiresUserAction={!opensKeyboard}
      setSupportMultipleWindows={Boolean(onOpenWindow)}
      onOpenWindow={onOpenWindow}
      onShouldStartLoadWithRequest={shouldStart}
      onFileDownload={onFileDownload && (({ nativeEvent }) => tellFile(nativeEvent.downloadUrl))}
      onLayout={({ nativeEvent }: LayoutChangeEvent) => {
        height.current = nativeEvent.layout.height;
      }}
      onLoadEnd={({ nativeEvent }) => {
        isShown.current ||= !('code' in nativeEvent);
        onLoadEnd?.();
      }}
      onError={({ nativeEvent: { code, description } }) => onError?.({ code, description })}
      renderError={renderError && ((_domain, code) => renderError(code))}
    />
  );
}

const styles = StyleSheet.create({ sized: { flex: 0 }, page: { flex: 1 } });

export const supportsFileUpload = async (): Promise<boolean> =>
  !isAndroid || (Kit as unknown as { isFileUploadSupported(): Promise<boolean> }).isFileUploadSupported();
