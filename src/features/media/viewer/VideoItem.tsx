/*
 * Shows one video page and keeps player, page selection and phone orientation in step. Turning the
 * phone drives the player through its ref, while the player's own events lock or unlock the
 * orientation and tell the caller about fullscreen. Whether the video can play at all is decided
 * by videoPageOf; if not, a text takes the player's place.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { isInPortraitMode, isOrientationChanged } from '@/common/orientation';
import { t } from '@/config/languages/i18n';
import { VideoPlayer, type VideoPlayerHandle } from '@/content/video/VideoPlayer';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { siteMedia } from '@/ui/images/siteMedia';
import type { ShownMedia } from '@/ui/modals/imageCollection';
import { useOrientation } from '@/ui/sharedHooks/useOrientation';

import { encodedUrl, videoPageOf } from './pages';

interface Props {
  media: ShownMedia;
  isSelected: boolean;
  onSeeking(isSeeking: boolean): void;
  onFullscreen(isFullscreen: boolean): void;
  footer: ReactNode;
}

/** A video that plays in its page, and fills the screen when the phone is turned. */
export function VideoItem({ media, isSelected, onSeeking, onFullscreen, footer }: Props) {
  const { global } = useTheme();
  const player = useRef<VideoPlayerHandle>(null);
  // A ref, since the orientation effect only reads it: starting to play neither renders the page
  // nor runs that effect.
  const isPlaying = useRef(false);
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url);
  const { orientation, lockToPortraitOrientation, unlockAllOrientations } = useOrientation();
  const { url, poster, isStream, isPlayable } = videoPageOf(media, device.os);

  // A page that is no longer selected can still be mounted, so its video has to be paused.
  useEffect(() => {
    if (!isSelected) player.current?.pause();
  }, [isSelected]);

  const isPortrait = isInPortraitMode(orientation);
  const wasPortrait = useRef(isPortrait);
  useEffect(() => {
    // Ignores turns that stay within portrait or within landscape. The ref is updated only past
    // this check, so a skipped change does not count as handled.
    if (wasPortrait.current === isPortrait || !isOrientationChanged(orientation)) return;
    wasPortrait.current = isPortrait;
    // Only a playing video goes fullscreen on its own, but turning back to portrait leaves
    // fullscreen in either case.
    if (!isPortrait && isPlaying.current) player.current?.enterFullscreen();
    if (isPortrait) player.current?.leaveFullscreen();
  }, [isPortrait, orientation]);

  // A file named "my clip.mp4" becomes "my%20clip.mp4", while one that already reads
  // "my%20clip.mp4" is left alone.
  const { uri, headers } = siteMedia(encodedUrl(url), { token, serverUrl });
  return (
    <View style={styles.page}>
      <View style={styles.screen}>
        {isPlayable ? (
          <VideoPlayer
            ref={player}
            url={uri}
            headers={headers}
            isStream={isStream}
            poster={poster}
            style={styles.player}
            onSeeking={onSeeking}
            onPlaying={now => {
              // Stored before the early return, so that both starting and stopping reach the ref.
              isPlaying.current = now;
              if (now) return;
              lockToPortraitOrientation();
              onFullscreen(false);
            }}
            onFullscreen={step => {
              // Landscape is allowed only around fullscreen: unlocked before it shows, locked
              // again before it hides.
              if (step === 'willShow') void unlockAllOrientations();
              if (step === 'willHide') lockToPortraitOrientation();
              onFullscreen(step === 'willShow');
            }}
            {...getExternalCodeSetup().screenHooksApi.videoPlayerModalProps()}
          />
        ) : (
          <Text style={[global.text, styles.unsupported]}>{t('videos:unsupported')}</Text>
        )}
      </View>
      {footer}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  screen: { flex: 1, justifyContent: 'center' },
  player: { flex: 1 },
  unsupported: { color: 'white', textAlign: 'center', marginHorizontal: 40 },
});
