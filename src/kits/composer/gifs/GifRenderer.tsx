import type { StyleProp, ViewStyle } from 'react-native';
import { StyleSheet } from 'react-native';

import { AppImage } from '@/ui/images/AppImage';

import { Tile } from '../tiles/Tile';

interface Props {
  gif: string; // address
  containerStyle?: StyleProp<ViewStyle>;
  showRemoveButton?: boolean;
  onRemoveButtonPress?(): void;
}

export const GifRenderer = ({ gif, containerStyle, showRemoveButton, onRemoveButtonPress }: Props) => (
  <Tile name="GIF" style={containerStyle} onRemove={showRemoveButton ? onRemoveButtonPress : undefined}>
    <AppImage source={{ uri: gif }} style={StyleSheet.absoluteFill} />
  </Tile>
);
