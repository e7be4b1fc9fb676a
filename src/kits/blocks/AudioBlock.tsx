import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { GUTTER } from '@/config/theme/dimensions';
import { useMediaTurn } from '@/content/useMediaTurn';
import { device } from '@/platform/device';
import { WebView } from '@/platform/webView';
import type { WebViewHandle } from '@/platform/webView/types';
import { makeAction } from '@/store/actions';
import { useAppDispatch } from '@/store/hooks';
import { useLocalAsset } from '@/ui/images/localAssets';

import { audioSource, playStates, speedScript } from './audioPage';
import { AudioPlayer } from './AudioPlayer';
import { BlockCaption } from './BlockCaption';
import { dataOf } from './data/dataOf';
import { perBlock } from './sameBlock';
import { SpeedButton } from './SpeedButton';
import type { BlockComponentProps } from './types';

const isIos = device.os === 'ios';
const height = isIos ? 40 : 60;

function usePlayer(id: string) {
  const dispatch = useAppDispatch();
  const page = useRef<WebViewHandle>(null);
  const [state, setState] = useState('');
  const [rate, setRate] = useState(1);
  const tellPlaying = useMediaTurn(id, 'sound', () =>
    page.current?.injectJavaScript('window.player && window.player.pause(); true;'),
  );
  const hear = (message: string) => {
    if (message === state) return;
    setState(message);
    dispatch(makeAction('MEDIA_UPDATE_STATE', { state: message, id }));
    if (Object.values<string>(playStates).includes(message)) tellPlaying(message === playStates.playing);
  };
  const setSpeed = (wanted: number) => {
    setRate(wanted);
    page.current?.injectJavaScript(speedScript(wanted));
  };
  const isHeard = state !== '' && state !== playStates.ended;
  return { page, hear, isHeard, rate, setRate, setSpeed };
}

/** The browser engine's own player. On Android its menu doesn't open within an app: the speed has a button here. */
function PagePlayer({ block, id }: { block: BlockComponentProps['block']; id: string }) {
  const { src = '', autoplay, loop, muted } = dataOf(block);
  const { page, hear, isHeard, rate, setRate, setSpeed } = usePlayer(id);
  const given = audioSource({
    src,
    autoPlay: Boolean(autoplay),
    loop: Boolean(loop),
    muted: Boolean(muted),
  });
  // Another source starts the page anew: whoever listens already goes on with what there was.
  const [source, setSource] = useState(given);
  if (!isHeard && source.html !== given.html) {
    setSource(given);
    setRate(1);
  }
  return (
    <View style={styles.player}>
      <WebView
        ref={page}
        source={source}
        javaScriptEnabled
        scrollEnabled={false}
        mediaPlaybackRequiresUserAction={isIos && !autoplay}
        onMessage={({ nativeEvent }) => hear(nativeEvent.data)}
        style={styles.page}
      />
      {isIos ? null : <SpeedButton rate={rate} onChange={setSpeed} />}
    </View>
  );
}

/** A sound file of the site, or the member's copy of it. */
export const AudioBlock = perBlock(function AudioBlock(props: BlockComponentProps) {
  const { block, id = '', wrapStyle } = props;
  const { src, caption } = dataOf(block);
  const copy = useLocalAsset(src);
  return (
    <View style={[wrapStyle, { paddingHorizontal: fromPhp(block.style).align === 'full' ? 0 : GUTTER }]}>
      {copy ? <AudioPlayer id={id} source={copy} /> : <PagePlayer block={block} id={id} />}
      <BlockCaption {...props} caption={caption} />
    </View>
  );
});

const styles = StyleSheet.create({
  player: { height, flexDirection: 'row', alignItems: 'center' },
  page: { flex: 1, alignSelf: 'stretch', backgroundColor: 'transparent' },
});
