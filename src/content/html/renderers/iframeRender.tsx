/*
 * Resolves the address of a frame, gives up when it is empty or refused, and then draws either the
 * app's player or a web view. Settings are fixed by the outer call, while sizes are worked out for
 * each frame from its attributes, its style and the room left.
 */
import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';

import { getVideoInfo } from '@/common/videos';
import { isRefused } from '@/platform/links/schemes';

import { absoluteAddress } from '../addresses';
import { numberOf } from '../dom';
import { videoHeight } from '../domTempering';
import { IframeWebView } from '../IframeWebView';
import type { HtmlRenderer } from '../renderer';

/**
 * `lazy` expects a default export, so the named one is passed on as such.
 */
const AppVideo = lazy(() => import('../../video/AppVideo').then(found => ({ default: found.AppVideo })));

const isVideo = (src: string): boolean => {
  const { provider, id } = getVideoInfo(src);
  // A YouTube address without an id has no single film to play and is shown as a page.
  return provider === 'vimeo' || (provider === 'youtube' && Boolean(id));
};

const usualHeight = 150; // of frames that don't say, as in browsers

const points = (value: unknown) => (typeof value === 'number' ? value : undefined);

/** Of the width that there is, where the text says it in per cent. */
const widthOf = (attribute: string | undefined, available: number) =>
  attribute?.includes('%') ? (numberOf(attribute) / 100) * available : numberOf(attribute);

/** Frames: videos of the known services in the app's own player, all else as a page that nobody can leave. */
export const iframeRender =
  (
    referer?: string,
    flexZero?: boolean,
    disableWrapper?: boolean,
    inlinePlayback?: boolean,
    videoWidth?: number,
  ): HtmlRenderer =>
  ({ element: { attribs }, style, contentWidth }) => {
    const src = absoluteAddress(attribs.src ?? '');
    if (!src || isRefused(src)) return null;
    // With 320 points of room, "50%" gives 160. Missing or zero values fall through to the style
    // and then to the full room.
    const width = widthOf(attribs.width, contentWidth) || points(style.width) || contentWidth;
    const height = numberOf(attribs.height) || points(style.height) || usualHeight;
    if (isVideo(src)) {
      // A width from the caller is used as it is, without the limit of the room. The placeholder
      // has the height of that width, whatever height the frame asks for.
      const shownWidth = videoWidth ?? Math.min(width, contentWidth);
      return (
        <Suspense fallback={<View style={{ width: shownWidth, height: videoHeight(shownWidth) }} />}>
          <AppVideo url={src} width={shownWidth} controls autoPlay={false} />
        </Suspense>
      );
    }
    return (
      <IframeWebView
        source={{ uri: src, headers: referer ? { Referer: referer } : undefined }}
        disableWrapper={disableWrapper}
        allowsFullscreenVideo
        allowsInlineMediaPlayback={inlinePlayback}
        style={[styles.page, flexZero && styles.still, { width, height }]}
      />
    );
  };

const styles = StyleSheet.create({
  page: { backgroundColor: 'transparent', maxWidth: '100%' },
  still: { flexGrow: 0, flexShrink: 0 },
});
