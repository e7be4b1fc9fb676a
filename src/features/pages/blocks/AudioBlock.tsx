/*
 * Plays a sound in a small web page and keeps it in step with other players through the store. The
 * page posts its state as messages, which usePlayer dispatches; the activePlayer it reads back
 * tells it when to pause. Commands go the other way, as JavaScript run in the page.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { BlockData } from '@/api/records/pages';
import { fromPhp } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';
import { device } from '@/platform/device';
import { lifecycle } from '@/platform/lifecycle';
import { WebView } from '@/platform/webView';
import type { WebViewHandle } from '@/platform/webView/types';
import { makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { audioSource, playStates } from './audioPage';
import { BlockCaption } from './BlockCaption';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

const height = device.os === 'ios' ? 40 : 60;

/** One player is heard at a time: one that starts pauses the others, and none goes on without its screen. */
function usePlayer(id: string) {
  const dispatch = useAppDispatch();
  const page = useRef<WebViewHandle>(null);
  const [state, setState] = useState('');
  // A ref, because the lifecycle listener outlives renders and would go on reading the state of
  // the render that made it.
  const isPlaying = useRef(false);
  const activePlayer = useAppSelector(({ media }) => media.activePlayer);
  const isFocused = useIsFocused();
  // A command that comes before the page has its window.player is dropped, not kept for later.
  const run = useCallback((command: 'play' | 'pause') => {
    page.current?.injectJavaScript(`window.player && window.player.${command}(); true;`);
  }, []);

  // When B starts, A sees a foreign id and pauses, while B sees its own and plays on. With null
  // nobody has to pause. Regaining focus does not resume the sound.
  useEffect(() => {
    if (!isFocused || (activePlayer !== null && activePlayer !== id)) run('pause');
  }, [run, isFocused, activePlayer, id]);
  useEffect(() => {
    let wasPlaying = false;
    return lifecycle.subscribe(now => {
      if (now === 'active' && wasPlaying) run('play');
      else if (now !== 'active' && isPlaying.current) run('pause');
      // Leaving can take two steps, inactive and then background. By the second the page may have
      // reported its pause, so ||= keeps the earlier true until the app is active again.
      if (now === 'active') wasPlaying = false;
      else wasPlaying ||= isPlaying.current;
    });
  }, [run]);

  // A message equal to the last is dropped, so the store hears of changes only. Playing claims the
  // turn; pausing does not give it up.
  const hear = (message: string) => {
    if (message === state) return;
    setState(message);
    isPlaying.current = message === playStates.playing;
    dispatch(makeAction('MEDIA_UPDATE_STATE', { state: message, id }));
    if (isPlaying.current) dispatch(makeAction(ActionTypes.MEDIA_UPDATE_ACTIVE, { id }));
  };
  return { page, hear };
}

/** A sound file of the site. */
export const AudioBlock = perBlock(function AudioBlock(props: BlockComponentProps) {
  const { block, id = '', wrapStyle } = props;
  const { src = '', autoplay, loop, muted, caption } = fromPhp(block.data as BlockData);
  const { page, hear } = usePlayer(id);
  // The page keeps what it was opened with: another source would start it anew.
  const [source] = useState(() =>
    audioSource({ src, autoPlay: Boolean(autoplay), loop: Boolean(loop), muted: Boolean(muted) }),
  );
  return (
    <View style={[wrapStyle, { paddingHorizontal: fromPhp(block.style).align === 'full' ? 0 : GUTTER }]}>
      <View style={{ height }}>
        <WebView
          ref={page}
          source={source}
          javaScriptEnabled
          scrollEnabled={false}
          mediaPlaybackRequiresUserAction={device.os === 'ios' && !autoplay}
          onMessage={({ nativeEvent }) => hear(nativeEvent.data)}
          style={styles.page}
        />
      </View>
      <BlockCaption {...props} caption={caption} />
    </View>
  );
});

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });
