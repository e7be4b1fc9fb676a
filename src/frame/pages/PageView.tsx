/*
 * Draws one web page of the stack: its header, a web view inside a pull-to-refresh scroller, and
 * the slide that brings it in and takes it out. Messages from the page arrive in hear, which turns
 * them into titles, downloads, picture offers and refresh settings or passes them up through the
 * props. When step changes, the view shows another page in the same place, so title, loaded flag
 * and pull state start afresh and the web view is mounted anew. Leaving takes two turns: the owner
 * sets isLeaving, and after the slide onLeft asks it to remove the entry.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet } from 'react-native';

import { documentFilename } from '@/common/files';
import { getHostUrl, isSameSite } from '@/common/links';
import { t } from '@/config/languages/i18n';
import { windowSize } from '@/config/theme/windowSize';
import { AutoheightWebView } from '@/content/webViews/AutoheightWebView';
import { readPageMessage } from '@/content/webViews/pageMessages';
import { composePageScript } from '@/content/webViews/pageScreenJS';
import { orNothing } from '@/hooks/faults';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ScreenProps } from '@/navigation/screenProps';
import { Animated, scheduleOnRN, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { device } from '@/platform/device';
import { PullToRefresh } from '@/platform/refresh';
import { sharing } from '@/platform/sharing';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { LoadRequest, WebViewHandle, WebViewProps } from '@/platform/webView/types';
import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { KeyboardRoom } from '@/ui/KeyboardRoom';

import { PageHeader, type PageHeaderProps } from './PageHeader';
import { pageSource } from './pageSource';
import { documentAt, usePageFiles } from './usePageFiles';

interface Props extends Pick<
  PageHeaderProps,
  'url' | 'headerLeft' | 'accessHeader' | 'loadingDeepLink' | 'hideOpenExternalButton'
> {
  index: number;
  step: number; // another one for each page that it shows in the place of the last
  fixedTitle?: string;
  isLeaving: boolean;
  customJS?: string;
  screenProps: ScreenProps;
  onTitle(title: string): void;
  onLeave(): void; // the page has nothing more to show
  /**
   * Comes after the slide out has ended; the entry must stay in the list until then, or the page
   * would vanish at once.
   */
  onLeft(): void;
  mayLoad(request: LoadRequest, isLoading: boolean): boolean;
  onLinkPress(url: string): void;
  onPdf(url: string): void;
  onSingleView(): void; // from now on this page follows links in its own place
}

const moveTime = 250; // ms
const shareIcon = { fontIconName: 'share', weight: 400 };
/** The viewer lays its page out for a wide screen, and phones of this kind don't fit it to theirs. */
const viewerZoom = () => (device.os === 'ios' ? `html { zoom: ${windowSize().width / 980}; }` : '');
// Some sites show phones of other makers less.
const phoneOfSocialSites =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.3.1 Mobile/15E148 Safari/604.1';

/** What the menu calls the page, until that says more of itself. */
const menuLabelOf =
  (url: string) =>
  ({ menuSettings }: RootState): string | undefined =>
    menuSettings.moreNavSections.flatMap(({ screens }) => screens).find(({ item }) => item.data?.link === url)
      ?.item.label;

/** For a document that the page shows; it turns while any file of the page is on its way. */
function ShareButton({ isBusy, share, tintColor }: { isBusy: boolean; share?(): void; tintColor: string }) {
  // Comes before the test for share, so the spinner also shows on a page without a document while
  // a linked file is fetched, and a running share can't be started twice.
  if (isBusy) return <ActivityIndicator size="small" color={tintColor} />;
  return share ? (
    <IconButton
      icon={shareIcon}
      accessibilityLabel={t('common:share')}
      tintColor={tintColor}
      pressHandler={share}
    />
  ) : null;
}

/** Slides in over the page below, and out again; the first page stands still. */
function useSliding({ index, isLeaving, onLeft }: Pick<Props, 'index' | 'isLeaving' | 'onLeft'>) {
  // The part of its own width by which the page is moved aside: 1 is just out of view, 0 in place,
  // and 0.25 becomes a translateX of 25%. The first page starts at 0, so its opening animation
  // moves nothing.
  const away = useSharedValue(index === 0 ? 0 : 1);
  const left = useEffectEvent(() => onLeft());
  useEffect(() => {
    const end = () => left();
    away.set(
      withTiming(isLeaving ? 1 : 0, { duration: moveTime }, isDone => {
        // isDone is false when another animation cuts this one short, and the page then stays. The
        // callback runs on the UI thread, so the call to React code has to be scheduled.
        if (isDone && isLeaving) scheduleOnRN(end);
      }),
    );
  }, [isLeaving, away]);
  return useAnimatedStyle(() => ({ transform: [{ translateX: `${away.get() * 100}%` }] }));
}

/** One web page with its header. */
export function PageView(props: Props) {
  const { url, index, step, fixedTitle, customJS, screenProps } = props;
  const { global, colors } = useTheme();
  const hooks = getExternalCodeSetup().pageScreenHooksApi;
  const online = useAppSelector(state => state.network.online);
  const serverUrl = useAppSelector(state => state.config.server_url);
  const token = useAppSelector(state => state.auth.token);
  const isViewingAs = useAppSelector(state => typeof state.user.isViewingAsUserId === 'number');
  const theme = useAppSelector(state => state.settings.settings.theme_options);
  // The selector is made anew on each render, but it returns a string, so the view redraws only
  // when the label itself changes. The address must match the menu link exactly.
  const menuLabel = useAppSelector(menuLabelOf(url));
  const page = useRef<WebViewHandle>(null);
  const [title, setTitle] = useState('');
  const [isLoaded, setLoaded] = useState(false);
  // A ref, as mayLoad needs the value at the moment of a request and nothing is drawn from it.
  const isLoading = useRef(false);
  // On Android scrolling switches between on and off. It leaves forbidden alone, which ends only
  // with an enable message or another step.
  const [pull, setPull] = useState<'on' | 'off' | 'forbidden'>('on');
  const [shownStep, setShownStep] = useState(step);
  // A page that takes the place of another begins anew.
  if (shownStep !== step) {
    // Set while rendering, so React starts over before it draws the children. In an effect the old
    // title would stand over the new page for a moment.
    setShownStep(step);
    setTitle('');
    setLoaded(false);
    setPull('on');
  }
  const moving = useSliding(props);
  // step goes along so that a file asked for by one page can't close the next page shown in this
  // view.
  const files = usePageFiles(props.onLeave, step);
  const documentUrl = documentAt(url);
  const document = documentUrl ? { url: documentUrl, name: documentFilename(documentUrl) } : undefined;

  const hear: WebViewProps['onMessage'] = ({ nativeEvent }) => {
    // A message that can't be read, or is of no known kind, falls through all the tests and
    // changes nothing.
    const message = readPageMessage(nativeEvent.data);
    if (message?.kind === 'pdf') return props.onPdf(message.url);
    if (message?.kind === 'image') return files.offerPicture(message.url);
    if (message?.kind === 'download') {
      const { url: downloadUrl, fileName: filename, contentHeight } = message;
      if (downloadUrl && filename) return void files.fetchFile({ downloadUrl, filename, contentHeight });
      // Without an address and a name there is nothing to fetch. A height of exactly 0 means that
      // the page shows nothing either, so it leaves; a missing height keeps it.
      return contentHeight === 0 ? props.onLeave() : undefined;
    }
    // Under a fixed title the page's own one is dropped here, and the owner doesn't hear of it.
    if (message?.kind === 'title' && !fixedTitle) {
      setTitle(message.title);
      return props.onTitle(message.title);
    }
    if (message?.kind !== 'action') return undefined;
    switch (message.action) {
      case 'enable-single-webview-navigation':
        return props.onSingleView();
      case 'tutor_share_certificate':
        // Only pages of the site may bring up the share sheet this way; from others the message is
        // ignored.
        return isSameSite(url, serverUrl)
          ? void sharing.link({ url, title: fixedTitle || title })
          : undefined;
      case 'enable-pull-refresh':
        return setPull('on');
      case 'disable-pull-refresh':
        // Must not turn forbidden into off, or the next scroll to the top would switch the refresh
        // on again.
        return setPull(now => (now === 'forbidden' ? now : 'off'));
      case 'force-disable-pull-refresh':
        return setPull('forbidden');
    }
  };

  const background = isSameSite(url, serverUrl) && theme?.body_background;
  // The webViewProps hook gets the source and the script, and what it returns is spread over the
  // props before it. injectStyle stands after the spread, so a hook can't replace that one.
  const source = pageSource(url, { serverUrl, token, isViewingAs });
  const injectedJavaScript = composePageScript({ opener: customJS, theme: theme?.custom_js ?? undefined });
  const refresh = () => page.current?.reload();
  // The header takes the first title that isn't empty: the fixed one, the document's name, the
  // page's own, then the menu label. The host name waits until the page has loaded or the phone is
  // offline, so it doesn't flash up before the real title.
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.page, moving]}>
      <HookComponent
        Custom={hooks.PageScreenHeader}
        Default={PageHeader}
        {...props}
        title={
          fixedTitle || document?.name || title || menuLabel || (isLoaded || !online ? getHostUrl(url) : '')
        }
        titlePromise={null}
        headerRight={
          <ShareButton
            isBusy={files.isBusy}
            tintColor={colors.headerIconColor}
            share={document && (() => void files.share(document))}
          />
        }
        colors={colors}
        global={global}
        styles={styles}
      />
      <ScrollView
        style={styles.content}
        contentContainerStyle={styles.grown}
        showsVerticalScrollIndicator={false}
        refreshControl={
          <PullToRefresh
            label={t('common:refresh')}
            refreshing={false}
            enabled={pull === 'on'}
            onRefresh={refresh}
            tintColor="#ffffff00"
          />
        }
      >
        <AutoheightWebView
          key={step} // forms may have led elsewhere, from where a link comes back to the same address
          webViewRef={page}
          source={source}
          scrollEnabled
          bounces={false}
          containerStyle={styles.content}
          heightValue="100%"
          widthValue="100%"
          injectedJavaScript={injectedJavaScript}
          javaScriptEnabled
          domStorageEnabled
          allowsFullscreenVideo
          allowsInlineMediaPlayback
          mediaPlaybackRequiresUserAction={false}
          startInLoadingState
          renderLoading={() => (
            <ActivityIndicator size="large" color={colors.textIconColor} style={styles.waiting} />
          )}
          userAgent={device.os === 'android' && url.includes('facebook') ? phoneOfSocialSites : undefined}
          onMessage={hear}
          onLoadStart={() => {
            isLoading.current = true;
          }}
          onLoadEnd={() => {
            isLoading.current = false;
            setLoaded(true);
            // Runs after each load, reloads too; offer itself drops a repeat of the same address
            // within two seconds.
            if (document) files.offer(document);
          }}
          onFileDownload={file => void files.fetchFile(file)}
          onShouldStartLoadWithRequest={request => props.mayLoad(request, isLoading.current)}
          onLinkPress={props.onLinkPress}
          onNavigationStateChange={orNothing(hooks.onNavigationStateChange)}
          onScroll={({ nativeEvent }) => {
            if (device.os !== 'android' || pull === 'forbidden') return;
            // Pulling may refresh only at the very top: an offset of 0 turns it on and any other
            // turns it off, or dragging down to scroll back up would reload the page.
            setPull(nativeEvent.contentOffset.y === 0 ? 'on' : 'off');
          }}
          {...hooks.webViewProps({ url, index, online, screenProps, source, injectedJavaScript })}
          injectStyle={`${background ? `html { background-color: ${background}; }` : ''}${documentUrl ? viewerZoom() : ''}`}
        />
      </ScrollView>
      {device.os === 'android' ? <KeyboardRoom covered={0} /> : null}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: '#fff' },
  content: { flex: 1 },
  grown: { flexGrow: 1 },
  waiting: { position: 'absolute', top: 15, alignSelf: 'center', width: 60, height: 60 },
});
