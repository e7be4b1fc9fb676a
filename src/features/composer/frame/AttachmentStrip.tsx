/*
 * Lays out whatever is attached in one horizontal row by calling the composer's renderers in a
 * fixed order, the local ones before the uploaded ones of the same kind. The caller's props are
 * spread last, so they can replace the scroll settings given here.
 */
import { ScrollView, type ScrollViewProps } from 'react-native';

import type { ComposerOptionsProps, ComposerPageProps } from '../types';

interface Props extends ScrollViewProps {
  composer: ComposerPageProps | ComposerOptionsProps;
}

/** Everything attached to a text, side by side. */
export const AttachmentStrip = ({ composer, ...props }: Props) => (
  <ScrollView horizontal keyboardShouldPersistTaps="always" showsHorizontalScrollIndicator={false} {...props}>
    {composer.defaultGifRenderer()}
    {composer.defaultLocalMediaRenderer()}
    {composer.defaultUploadedMediaRenderer()}
    {composer.defaultLocalVideoRenderer()}
    {composer.defaultUploadedVideoRenderer()}
    {composer.defaultLocalFilesRenderer()}
    {composer.defaultUploadedFilesRenderer()}
  </ScrollView>
);
