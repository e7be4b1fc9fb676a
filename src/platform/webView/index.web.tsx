import {
  useCallback,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import createElement from 'react-native-web/dist/exports/createElement';

import { http } from '../http';
import { isRefused } from '../links/schemes';
import { random } from '../random';
import type { HeaderRecord } from '../types';
import { type FrameMessage, framePage } from './framePage.web';
import type { WebSource, WebViewProps } from './types';

type Place = WebSource & { body?: string };

/** What the frame shows: a page as text, or for foreign pages their address, without injection. */
type Shown = { page: string; url: string } | { address: string } | { failure: string | number };

const headersOf = (source: WebSource): HeaderRecord | undefined =>
  'headers' in source ? source.headers : undefined;
const urlOf = (source: WebSource) => ('uri' in source ? source.uri : (source.baseUrl ?? 'about:blank'));

async function load(place: Place, mark: string, before?: string): Promise<Shown> {
  if ('html' in place) return { page: framePage(place.html, place.baseUrl, mark, before), url: urlOf(place) };
  if (isRefused(place.uri)) return { failure: 'refused' };
  if (!place.headers && !place.body) return { address: place.uri };
  const { data, url, headers } = await http.send({
    method: place.body ? 'post' : 'get',
    url: place.uri,
    headers: {
      ...place.headers,
      ...(place.body && { 'Content-Type': 'application/x-www-form-urlencoded' }),
    },
    body: place.body,
  });
  const isPage = (headers['content-type'] ?? 'text/html').includes('html');
  const text = typeof data === 'string' ? data : JSON.stringify(data);
  const page = isPage ? text : `<pre>${text.replace(/&/g, '&amp;').replace(/</g, '&lt;')}</pre>`;
  return { page: framePage(page, url, mark, before), url };
}

/**
 * Pages stand in a sandboxed frame that may run scripts but has no origin: nothing in it can reach the app's
 * storage. Messages count only from that frame's own window.
 */
export function WebView(props: WebViewProps) {
  const { ref, source, style, injectedJavaScript, injectedJavaScriptBeforeContentLoaded: before } = props;
  const mark = useMemo(() => random.uuid(), []);
  const sourceKey = JSON.stringify(source);
  const [place, setPlace] = useState<{ key: string; place: Place }>({ key: sourceKey, place: source });
  const [shown, setShown] = useState<Shown>();
  const [isLoading, setIsLoading] = useState(true);
  const [attempt, setAttempt] = useState(0);
  const frame = useRef<HTMLIFrameElement>(null);
  const current = place.key === sourceKey ? place.place : source;
  const currentKey = JSON.stringify(current);

  const report = useEffectEvent((state: { isLoading: boolean; title?: string }) => {
    const { isLoading: loading, title = '' } = state;
    props.onNavigationStateChange?.({ url: urlOf(current), title, loading, canGoBack: false });
  });
  const begin = useEffectEvent(() => {
    setIsLoading(true);
    props.onLoadStart?.();
    report({ isLoading: true });
  });
  const fail = useEffectEvent((code: string | number, description: string) => {
    setShown({ failure: code });
    setIsLoading(false);
    props.onError?.({ code, description });
  });

  useEffect(() => {
    let isWanted = true;
    begin();
    load(JSON.parse(currentKey) as Place, mark, before).then(
      next => {
        if (!isWanted) return;
        if ('failure' in next) fail(next.failure, 'The page was refused');
        else setShown(next);
      },
      (error: { code?: string; message: string; response?: { status: number } }) =>
        isWanted && fail(error.response?.status ?? error.code ?? 'network', error.message),
    );
    return () => {
      isWanted = false;
    };
  }, [currentKey, mark, before, attempt]);

  const run = useCallback(
    (script: string) => frame.current?.contentWindow?.postMessage({ mark, run: script }, '*'),
    [mark],
  );

  const hear = useEffectEvent((message: FrameMessage) => {
    switch (message.kind) {
      case 'message':
        props.onMessage?.({ nativeEvent: { data: message.data, url: urlOf(current) } });
        break;
      case 'window':
        if (!isRefused(message.url)) props.onOpenWindow?.({ nativeEvent: { targetUrl: message.url } });
        break;
      case 'go': {
        if (isRefused(message.url)) break;
        const request = {
          url: message.url,
          mainDocumentUrl: message.url,
          isTopFrame: true,
          navigationType: message.how,
        };
        if (props.onShouldStartLoadWithRequest?.(request) === false) break;
        const next: Place = { uri: message.url, headers: headersOf(source), body: message.body };
        setPlace({ key: sourceKey, place: next });
        break;
      }
      case 'scroll':
        props.onScroll?.({
          nativeEvent: {
            contentOffset: { x: message.x, y: message.y },
            contentSize: { width: message.width, height: message.height },
          },
        });
        break;
      case 'title':
        report({ isLoading: false, title: message.title });
        break;
    }
  });

  useEffect(() => {
    const listen = (event: MessageEvent) => {
      if (!frame.current || event.source !== frame.current.contentWindow) return;
      const message = event.data as (FrameMessage & { mark?: string }) | null;
      if (message?.mark === mark) hear(message);
    };
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, [mark]);

  useImperativeHandle(
    ref,
    () => ({
      injectJavaScript: run,
      reload: () => setAttempt(count => count + 1),
      stopLoading: () => setIsLoading(false),
    }),
    [run],
  );

  const finish = () => {
    if (!shown) return;
    if (injectedJavaScript) run(injectedJavaScript);
    setIsLoading(false);
    props.onLoadEnd?.();
  };

  if (shown && 'failure' in shown)
    return (
      <View style={[styles.view, style]}>
        {props.renderError?.(shown.failure) ?? (
          <View style={styles.middle}>
            <Text>{`This page can’t be shown (${shown.failure}).`}</Text>
          </View>
        )}
      </View>
    );
  return (
    <View style={[styles.view, style]}>
      {shown &&
        createElement('iframe', {
          ref: frame,
          title: 'Page',
          sandbox: 'allow-scripts allow-forms allow-popups allow-presentation',
          allow: 'fullscreen; encrypted-media; picture-in-picture',
          scrolling: props.scrollEnabled === false ? 'no' : undefined,
          ...('page' in shown ? { srcDoc: shown.page } : { src: shown.address }),
          onLoad: finish,
          style: styles.frame,
        })}
      {isLoading && props.startInLoadingState ? (
        <View style={styles.cover}>{props.renderLoading?.() ?? <ActivityIndicator />}</View>
      ) : null}
    </View>
  );
}

export const supportsFileUpload = async (): Promise<boolean> => true;

const styles = StyleSheet.create({
  view: { flex: 1, overflow: 'hidden' },
  frame: { flex: 1, width: '100%', height: '100%', borderWidth: 0 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  cover: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
