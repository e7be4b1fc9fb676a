/*
 * Lets the member attach a file to an assignment or, where allowed, enter a link. It keeps no
 * state: file, link and their setters come from the parent, so the choice survives when the form
 * is closed. pickWork checks a chosen file and calls setFile when it is accepted. Completed work
 * can also show what was handed in earlier.
 */
import { StyleSheet, Text, View } from 'react-native';

import { documentFilename } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { Attachment } from '@/kits/courses/Attachment';
import type { FilePart } from '@/platform/http/types';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';
import { Field } from '@/ui/inputs/Field';

import type { MpAssignmentViewModel } from '../../data/viewModels';
import { pickWork } from './pickWork';

/**
 * file decides between the two looks of the box; onPress is used while it is empty, onRemove once
 * it is filled.
 */
interface BoxProps {
  file: FilePart | undefined;
  onPress(): void;
  onRemove(): void;
}

function FileBox({ file, onPress, onRemove }: BoxProps) {
  const { global, colors, calcFontSize } = useTheme();
  const ground = { backgroundColor: colors.lightGreyColor };
  // Without a file the whole box is the button that opens the picker. With one, the box turns into
  // a preview and just the remove button reacts, so a file has to be removed before another is
  // chosen.
  if (!file)
    return (
      <AppTouchableOpacity
        accessibilityLabel={t('common:selectFile')}
        onPress={onPress}
        style={[styles.box, ground]}
      >
        <Icon fontIconName="plus" weight={400} size={24} tintColor={colors.textIconColor} />
      </AppTouchableOpacity>
    );
  // A type such as "image/png" gives a picture; "application/pdf" or a missing type gives the icon
  // with the file's name. The remove button is 20 points wide, and hitSlop adds 12 on each side
  // for a touch target of up to 44.
  return (
    <View style={[styles.box, ground]}>
      {file.type?.includes('image') ? (
        <AppImage source={{ uri: file.uri }} style={styles.picture} />
      ) : (
        <>
          <Icon fontIconName="file-doc" weight={500} size={25} tintColor={colors.textIconColor} />
          <Text numberOfLines={1} style={[global.textMeta, styles.name, { fontSize: calcFontSize(10) }]}>
            {file.name}
          </Text>
        </>
      )}
      <IconButton
        icon={{ fontIconName: 'times', weight: 400 }}
        size={15}
        tintColor={colors.textColor}
        accessibilityLabel={`${t('common:remove')} ${file.name}`}
        hitSlop={12}
        pressHandler={onRemove}
        touchableStyle={[styles.remove, { backgroundColor: colors.bodyBg }]}
      />
    </View>
  );
}

/**
 * setFile takes undefined as well, which is how a choice is removed. The parent wraps both setters
 * so that a new value also clears its "required" warning.
 */
interface Props {
  assignment: MpAssignmentViewModel;
  editable: boolean;
  file: FilePart | undefined;
  link: string;
  setFile(file: FilePart | undefined): void;
  setLink(link: string): void;
}

/** A file, or in its place a link where the assignment takes one. */
export function UploadForm({ assignment, editable, file, link, setFile, setLink }: Props) {
  const { global, colors } = useTheme();
  const {
    completed,
    allow_resubmission: again,
    allow_url: takesLinks,
    submission,
    previousSubmission,
  } = assignment;
  // The current submission's address comes first; the previous one is used when the current one is
  // missing or empty. For an essay-free upload with neither, no attachment is drawn.
  const before = submission?.assignment_url || previousSubmission?.assignment_url;
  // Choosing a file hides the link field, and removing the file brings it back with the link that
  // the parent still holds. The upload part as a whole depends on editable, while the earlier
  // attachment doesn't.
  return (
    <View style={styles.form}>
      {editable ? (
        <>
          <Text style={global.textAltMedium}>{t('documents:uploadFiles')}</Text>
          <FileBox
            file={file}
            onPress={() => void pickWork(assignment.file_type, setFile)}
            onRemove={() => setFile(undefined)}
          />
          {!file && takesLinks ? (
            <>
              <Text style={global.textAltMedium}>{t('assignment:link')}</Text>
              <Field
                aria-label={t('assignment:link')}
                placeholder="https://"
                autoCapitalize="none"
                autoCorrect={false}
                inputMode="url"
                value={link}
                onChangeText={setLink}
              />
            </>
          ) : null}
        </>
      ) : null}
      {completed && again && before ? (
        <Attachment
          file={{ url: before, name: documentFilename(before) }}
          containerStyle={[styles.before, { backgroundColor: colors.bodyBg }]}
        />
      ) : null}
    </View>
  );
}

/**
 * box clips its content, which gives the picture the rounded corners; the picture has the same 75
 * points to fill it. The remove button is placed with end instead of right, so it changes sides in
 * right-to-left languages.
 */
const styles = StyleSheet.create({
  form: { gap: 10 },
  box: {
    width: 75,
    height: 75,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  picture: { width: 75, height: 75 },
  name: { maxWidth: 65 },
  remove: {
    position: 'absolute',
    top: 5,
    end: 5,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  before: { marginHorizontal: 0, marginTop: GUTTER / 2 },
});
