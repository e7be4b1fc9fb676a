/*
 * Lays out a composer's attachments in one row that scrolls sideways, where a tap reaches an item
 * without closing the keyboard first.
 */
import { ScrollView, type ScrollViewProps } from 'react-native';

import type { ComposerOptionsProps, ComposerPageProps } from '../types';

interface Props extends ScrollViewProps {
  /**
   * Its seven renderers are called while the strip renders, not mounted as components, so a hook
   * inside one would count as the strip's own.
   */
  composer: ComposerPageProps | ComposerOptionsProps;
}

/** Everything attached to a text, side by side. */
export const AttachmentStrip = ({ composer, children, ...props }: Props) => (
  <ScrollView horizontal keyboardShouldPersistTaps="always" showsHorizontalScrollIndicator={false} {...props}>
    {children}
    {composer.defaultGifRenderer()}
    {composer.defaultLocalMediaRenderer()}
    {composer.defaultUploadedMediaRenderer()}
    {composer.defaultLocalVideoRenderer()}
    {composer.defaultUploadedVideoRenderer()}
    {composer.defaultLocalFilesRenderer()}
    {composer.defaultUploadedFilesRenderer()}
  </ScrollView>
);
