/*
 * Shows a web page in an iframe of the browser. A new source, a followed link or a reload makes a
 * new stop; an effect loads it through `loadPage`, and the outcome lands in `page`, from which the
 * frame or a failure is drawn. The page talks back in messages that carry the view's `mark`, and a
 * link among them may lead to the next stop. Stops are compared as objects, so an outcome counts
 * as current only while its stop is the latest.
 */
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { Element } from '../Element.web';
import type { HttpError } from '../http/errors';
import { isRefused } from '../links/schemes';
import { random } from '../random';
import { useEffectEvent } from '../useEffectEvent';
import type { FrameMessage } from './bridge.web';
import { fileAt, isFile, mayLoad } from './filter';
import { headersFor, isSameSource, loadPage, type Place, type Shown, urlOf } from './loadPage.web';
import type { WebSource, WebViewProps } from './types';

/** Where the view is: what its owner gave it, or where a link led since. */
interface Stop {
  /**
   * Goes up by one with each move. A newly shown page takes it as the iframe's React key and so
   * gets a new iframe.
   */
  id: number;
  /**
   * What the owner gave when the stop was made. Links change only `place`, so a render with an
   * equal source doesn't throw the view back to the start.
   */
  source: WebSource;
  place: Place;
}
/** `frame` stays while a link leads only to a file: the page isn't drawn anew. */
type Page = { stop: Stop; frame: number; isLoaded: boolean } & (
  | { shown: Shown }
  | { failure: string | number }
);

/**
 * Pages stand in a sandboxed frame that may run scripts but has no origin: nothing in it can reach the app's
 * storage. Messages count only from that frame's own window.
 */
export function WebView(props: WebViewProps) {
  const { ref, source, injectedJavaScript, injectedJavaScriptBeforeContentLoaded: before } = props;
  const { onFileDownload, javaScriptEnabled = true } = props;
  const [mark] = useState(random.uuid);
  const [stop, setStop] = useState<Stop>({ id: 0, source, place: source });
  const [page, setPage] = useState<Page>();
  const frame = useRef<HTMLIFrameElement>(null);
  const loading = useRef<AbortController>(null);
  const move = (place: Place) => setStop({ id: stop.id + 1, source, place });
  // Setting state during the render makes React start over before it draws the old stop. The new
  // stop holds this very source, which ends the repeat.
  if (!isSameSource(stop.source, source)) move(source);

  const url = urlOf(stop.place);
  // A new stop counts as loading at once, even before its effect has run, because `page` still
  // belongs to the one before.
  const isLoading = page?.stop !== stop || !page.isLoaded;
  const tellState = (isBusy: boolean, title = '') =>
    props.onNavigationStateChange?.({ url, title, loading: isBusy, canGoBack: false });
  const tellFile = (address: string) => {
    // Before anything has been shown the height is 0, as for a view opened on a file.
    const contentHeight = page ? (frame.current?.clientHeight ?? 0) : 0;
    onFileDownload?.(fileAt(address, contentHeight));
  };

  // Serves three endings: the iframe's own load, a file handed to the app and a canceled load.
  // What stood before keeps its `frame` number, so its iframe isn't rebuilt, and now belongs to
  // this stop. If there was nothing, an empty page fills the place and ends the loading state.
  const finish = () => {
    const blank: Page = { stop, frame: stop.id, shown: { kind: 'page', html: '', url }, isLoaded: true };
    setPage(last => (last ? { ...last, stop, isLoaded: true } : blank));
    props.onLoadEnd?.();
  };

  const begin = useEffectEvent(() => {
    props.onLoadStart?.();
    tellState(true);
  });
  const show = useEffectEvent((shown: Shown) => {
    // Without `onFileDownload` nobody would take the file, so it goes into the frame by its
    // address.
    if (shown.kind !== 'file' || !onFileDownload)
      return setPage({ stop, frame: stop.id, shown, isLoaded: false });
    tellFile(shown.url);
    return finish();
  });
  const fail = useEffectEvent((error: HttpError) => {
    // A canceled load is no error to the app: what stood before stays, and only `onLoadEnd` is
    // told.
    if (error.code === 'canceled') return finish();
    setPage({ stop, frame: stop.id, failure: error.code, isLoaded: true });
    props.onError?.({ code: error.code, description: error.message });
    return props.onLoadEnd?.();
  });
  useEffect(() => {
    const control = new AbortController();
    loading.current = control;
    // The abort ends the request. The flag covers an outcome already on its way, which would
    // otherwise be drawn for a stop that has passed.
    let isWanted = true;
    begin();
    loadPage(stop.place, { mark, before, signal: control.signal }).then(
      shown => isWanted && show(shown),
      (error: HttpError) => isWanted && fail(error),
    );
    return () => {
      isWanted = false;
      control.abort();
    };
  }, [stop, mark, before]);

  const box = StyleSheet.flatten(props.style);
  // A view with a height of its own keeps it; one without fills its parent.
  const style = [styles.view, box?.height === undefined && styles.filling, box];
  const mayStart = props.mediaPlaybackRequiresUserAction === false;
  const isOurs = page && 'shown' in page && page.shown.kind === 'page';
  // Scripts go only to a page that stands in the frame as html. A sandboxed frame has no origin
  // that could be named as the receiver, hence the `'*'`.
  const run = (script: string) => {
    if (isOurs) frame.current?.contentWindow?.postMessage({ mark, run: script }, '*');
  };

  const go = ({ url: next, how, ...form }: FrameMessage & { kind: 'go' }) => {
    const request = { url: next, mainDocumentUrl: next, isTopFrame: true, navigationType: how };
    // After a no there is nothing left to do: `mayLoad` has itself passed on what is to open
    // elsewhere.
    if (!mayLoad(request, props)) return;
    // The address alone decides: `/a/report.pdf?x=1` is told as a file and the page stays, while
    // `/a/report` becomes a new stop. The fields of a form travel along in `form`.
    if (onFileDownload && isFile(next)) tellFile(next);
    else move({ uri: next, headers: headersFor(next, source), ...form });
  };
  const hear = useEffectEvent((message: FrameMessage) => {
    switch (message.kind) {
      case 'ready':
        // The page sends `ready` once its document is read, so the injected script finds all
        // elements. The title is known only then, which is why the end of loading is told here,
        // ahead of `onLoadEnd`.
        if (injectedJavaScript) run(injectedJavaScript);
        return tellState(false, message.title);
      case 'message':
        return props.onMessage?.({ nativeEvent: { data: message.data, url } });
      case 'go':
        return go(message);
      case 'window':
        if (isRefused(message.url)) return undefined;
        return props.onOpenWindow?.({ nativeEvent: { targetUrl: message.url } });
      case 'escape': // the back key, as if it had been pressed outside the page
        frame.current?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
        return undefined;
      case 'scroll': {
        const { x, y, width, height } = message;
        const nativeEvent = { contentOffset: { x, y }, contentSize: { width, height } };
        return props.onScroll?.({ nativeEvent });
      }
    }
  });
  useEffect(() => {
    const listen = ({ source: sender, data }: MessageEvent<(FrameMessage & { mark?: string }) | null>) => {
      // The window is looked up for each message, since a new page may bring a new iframe. The
      // mark leaves out what a page's scripts post to their parent on their own.
      if (sender && sender === frame.current?.contentWindow && data?.mark === mark) hear(data);
    };
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, [mark]);

  // Made anew after each render, so that `run` and `move` work with the present page and stop.
  useImperativeHandle(ref, () => ({
    injectJavaScript: run,
    requestFocus: () => undefined, // a frame takes it with its field
    // The place stays the same, but the stop is a new object, and that starts the effect again.
    reload: () => move(stop.place),
    stopLoading: () => loading.current?.abort(),
  }));

  // A new stop takes the failure off the screen at once, before its own outcome is known.
  if (page && 'failure' in page && !isLoading)
    return (
      <View style={style}>
        {props.renderError?.(page.failure) ?? (
          <View style={styles.middle}>
            <Text>{`This page can’t be shown (${page.failure}).`}</Text>
          </View>
        )}
      </View>
    );
  // Still the former page while the next stop loads, so the view doesn't go blank between two
  // pages.
  const shown = page && 'shown' in page ? page.shown : undefined;
  return (
    <View style={style}>
      {shown ? (
        <Element
          as="iframe"
          key={page?.frame}
          ref={frame}
          title={props.accessibilityLabel ?? 'Page'}
          sandbox={`${javaScriptEnabled ? 'allow-scripts ' : ''}allow-forms allow-presentation`}
          allow={`fullscreen; encrypted-media; picture-in-picture${mayStart ? '; autoplay' : ''}`}
          scrolling={props.scrollEnabled === false ? 'no' : undefined}
          {...(shown.kind === 'page' ? { srcDoc: shown.html } : { src: shown.url })}
          onLoad={() => page?.stop === stop && finish()}
          style={styles.frame}
        />
      ) : null}
      {isLoading && props.startInLoadingState ? (
        <View style={styles.cover}>{props.renderLoading?.() ?? <ActivityIndicator />}</View>
      ) : null}
    </View>
  );
}

export const enlargesTexts = false;

export const supportsFileUpload = async (): Promise<boolean> => true;

const styles = StyleSheet.create({
  view: { overflow: 'hidden' },
  filling: { flex: 1 },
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
