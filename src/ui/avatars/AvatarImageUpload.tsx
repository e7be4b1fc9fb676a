/*
 * Gives its children a function that asks for gallery or camera and then starts the matching
 * picker. What the picker returns comes back to handleSelection, which checks the file type before
 * the caller hears of it. The cropping size and the size limit have defaults that the caller can
 * replace.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import { Animated, type AnimatedStyle } from '@/platform/animation';
import { dialogs } from '@/platform/dialogs';
import type { PickedMedia } from '@/platform/picker/types';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';

import { getMediaPickers } from './mediaPickers';

interface Props {
  /**
   * The function returns false when disabled. Otherwise its promise ends once a picker has been
   * started, not when a file has been chosen.
   */
  children(open: () => Promise<void> | false): ReactNode;
  imageRequested(path: string, kind: 'uri', file: PickedMedia): void;
  t: Translate;
  title?: string;
  disable?: boolean;
  /**
   * Widens the gallery and the check of the result; the camera is asked for a picture all the
   * same.
   */
  bothMimeTypes?: boolean; // also MP4 videos
  imagePickerProps?: object;
  maxSizeAllowed?: number; // MB; without it what the site allows
  style?: StyleProp<AnimatedStyle<ViewStyle>>;
  opacity?: ViewStyle['opacity'];
}

/**
 * Spread before imagePickerProps in both requests, so a caller's own width or height wins.
 */
const crop = { width: 1200, height: 1200 };
const pictureTypes = ['image/jpeg', 'image/png'];

/** Lets the member choose another picture. Sending it is up to the caller. */
export function AvatarImageUpload(props: Props) {
  const { t, bothMimeTypes = false, imagePickerProps, opacity } = props;
  const siteLimit = useAppSelector(state => getPlatformSettings(state)[Settings.MAX_SIZE_ALLOWED_MEDIA]);

  const handleSelection = (file: PickedMedia) => {
    const isAccepted = pictureTypes.includes(file.mime) || (bothMimeTypes && file.mime === 'video/mp4');
    if (isAccepted) props.imageRequested(file.path, 'uri', file);
    else dialogs.alert(t('common:invalidFileType'));
  };
  const choose = async () => {
    // The order is fixed by the code below, which goes by position: 0 is the gallery, 1 the camera
    // and 2 cancels, so nothing is started.
    const options = (['gallery', 'camera', 'cancel'] as const).map(name => t(`actionSheet:${name}`));
    const choice = await dialogs.choose({ title: props.title, options, cancelIndex: 2 });
    // A site limit of "8" becomes 8; one that is missing, zero or no number becomes undefined. The
    // caller's own limit comes first, even if it is 0.
    const request = { t, handleSelection, maxSize: props.maxSizeAllowed ?? (Number(siteLimit) || undefined) };
    if (choice === 0)
      getMediaPickers()?.pickImage({
        ...request,
        uploadLimit: 1,
        type: bothMimeTypes ? 'both' : 'photo',
        config: { multiple: false, ...crop, ...imagePickerProps },
      });
    if (choice === 1)
      getMediaPickers()?.takePicture({
        ...request,
        mediaType: 'image',
        config: { ...crop, ...imagePickerProps },
      });
  };
  return (
    <Animated.View style={[{ opacity }, props.style]}>
      {props.children(() => !props.disable && choose())}
    </Animated.View>
  );
}
