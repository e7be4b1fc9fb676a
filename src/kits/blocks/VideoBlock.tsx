/*
 * Chooses the player for a video block by its address and puts the caption beneath.
 * NativeVideoBlock gets files, AppVideo gets what getVideoInfo ascribes to another provider, and
 * both receive the same width and playback settings. Without an address neither is drawn, though
 * BlockCaption still is.
 */
import { StyleSheet, View } from 'react-native';

import { getVideoInfo } from '@/common/videos';
import { AppVideo } from '@/content/video/AppVideo';

import { BlockCaption } from './BlockCaption';
import { dataOf } from './data/dataOf';
import { NativeVideoBlock } from './NativeVideoBlock';
import type { BlockProps } from './types';

/** Files play in the phone's own player, videos of other services in theirs. */
export function VideoBlock(props: BlockProps) {
  const { block, id, viewWidth, wrapStyle, global } = props;
  const data = dataOf(block);
  const { src = '', poster, caption, align, controls, autoplay } = data;
  const { provider } = getVideoInfo(src);
  const isFull = align === 'full';
  const isEmbed = block.type === 'core/embed'; // has no setting for them
  // A full video has no padding at its sides, so both are added to its width: 330 becomes 360.
  const width = viewWidth + (isFull ? 2 * side : 0);
  // An address that no provider claims is taken for a file.
  const isFile = provider === undefined || provider === 'customVideoType';
  // The file player is keyed by its address, so another video starts anew and doesn't inherit the
  // ratio measured for the one before.
  return (
    <View style={[isFull ? { width } : styles.side, wrapStyle]}>
      <View style={global.videoBlockContainer}>
        {src && isFile ? (
          <NativeVideoBlock
            key={src}
            url={src}
            width={width}
            poster={poster}
            autoPlay={Boolean(autoplay)}
            loop={Boolean(data.loop)}
            muted={Boolean(data.muted)}
            hasFullscreen={!data.playsinline}
          />
        ) : null}
        {src && !isFile ? (
          <AppVideo
            id={id}
            url={src}
            width={width}
            controls={isEmbed || Boolean(controls)}
            poster={poster}
            autoPlay={Boolean(autoplay)}
            loop={Boolean(data.loop)}
            muted={Boolean(data.muted)}
          />
        ) : null}
      </View>
      <BlockCaption {...props} caption={caption} />
    </View>
  );
}

/**
 * Has to stand above the styles, which read it as soon as the module loads.
 */
const side = 15; // points

const styles = StyleSheet.create({ side: { paddingHorizontal: side, justifyContent: 'center' } });
