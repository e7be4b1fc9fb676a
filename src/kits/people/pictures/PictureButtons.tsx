/*
 * Shows the buttons for uploading a picture and, if there is one to delete, for removing it. The
 * upload goes through AvatarImageUpload, which hands its open function to the button inside;
 * removing is left to the caller's remove. Both heed isBusy, so that the two don't overlap.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AvatarImageUpload } from '@/ui/avatars/AvatarImageUpload';
import { AppButton } from '@/ui/buttons/AppButton';

type UploadProps = ComponentProps<typeof AvatarImageUpload>;

interface Props extends Pick<UploadProps, 'imagePickerProps' | 'imageRequested'> {
  title: TextKey;
  isBusy: boolean; // one picture at a time is sent or removed
  canDelete: boolean;
  deleteLabel: TextKey;
  deleteLabelStyle?: ComponentProps<typeof AppButton>['labelStyle'];
  remove(): void;
}

/** Below the picture of a member or a group: another one, or none. */
export function PictureButtons(props: Props) {
  // What remains in upload is imagePickerProps and imageRequested, passed on untouched; a prop
  // added to Props lands there too unless it is named here.
  const { title, isBusy, canDelete, deleteLabel, deleteLabelStyle, remove, ...upload } = props;
  const { global } = useTheme();
  return (
    <View style={styles.buttons}>
      <AvatarImageUpload {...upload} t={t} title={t(title)} disable={isBusy}>
        {open => <AppButton global={global} label={t('group:uploadPhoto')} onPress={() => void open()} />}
      </AvatarImageUpload>
      {canDelete ? (
        <AppButton
          isSecondary
          global={global}
          label={t(deleteLabel)}
          labelStyle={deleteLabelStyle}
          onPress={() => {
            // The button isn't disabled while busy; a press is simply dropped, so remove isn't
            // called a second time.
            if (!isBusy) remove();
          }}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ buttons: { alignSelf: 'stretch', gap: 12 } });
