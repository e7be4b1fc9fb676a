/*
 * Shows the files of an answer and lets the member choose more. FileUpload states the limits,
 * opens the picker and lists the picked files through File, which the screen also uses directly
 * for files already on the site. Neither keeps a list of its own: choices and removals go up
 * through callbacks, and the changed list returns as props.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { sizeText, withColon } from '@/config/languages/wording';
import { Attachment } from '@/kits/courses/Attachment';
import { convertBytesToUnits } from '@/kits/courses/fileSizes';
import { dialogs } from '@/platform/dialogs';
import type { FilePart } from '@/platform/http/types';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

import { getAssignmentFilesTypes, handleAssignmentFileSelection } from '../../model/assignmentFiles';
import { type Assignment, isGraded, takesFiles } from './assignmentFacts';

/**
 * The least that a picked file and an uploaded one have in common.
 */
export interface HandedFile {
  uri: string;
  name: string;
  size?: number | string;
}

/**
 * Generic so that onPress hands back the caller's own file type, with the fields that removal may
 * need, and not just the common ones.
 */
interface FileProps<F extends HandedFile> {
  file: F;
  hideEdit?: boolean;
  deleting?: boolean;
  onPress?(file: F): void;
}

/** A file of the member's answer. */
export function File<F extends HandedFile>({ file, hideEdit, deleting, onPress }: FileProps<F>) {
  const { global, colors } = useTheme();
  const { uri, name } = file;
  // A missing size becomes NaN and a size of 0 is falsy, so both give an empty string and the size
  // is left out.
  const size = Number(file.size) ? convertBytesToUnits(file.size) : '';
  const ground = { backgroundColor: colors.bodyBg };
  // In this form deleting and onPress have no effect. The uri serves as both id and address.
  if (hideEdit)
    return <Attachment file={{ id: uri, url: uri, name, size }} containerStyle={[styles.flat, ground]} />;
  return (
    <View style={[styles.file, ground]}>
      <Icon fontIconName="file" weight={300} size={24} tintColor={colors.iconsColor} />
      <View style={styles.texts}>
        <Text style={global.semiboldText}>{name}</Text>
        {size ? <Text style={global.textAlt}>{withColon(t('assignment:size')) + size}</Text> : null}
      </View>
      {deleting ? (
        <AppActivityIndicator color={colors.primaryColor} colors={colors} />
      ) : (
        <IconButton
          icon={{ fontIconName: 'times', weight: 500 }}
          size={24}
          tintColor={colors.warningColor}
          accessibilityLabel={`${t('common:delete')} ${name}`}
          pressHandler={() => onPress?.(file)}
          touchableStyle={styles.target}
        />
      )}
    </View>
  );
}

/**
 * Asks of deleting only that it can look up a name, so a Set or a Map of names will do.
 */
interface Props {
  assignment: Assignment;
  picked: readonly FilePart[];
  deleting: { has(name: string): boolean };
  onPick(files: readonly FilePart[]): void;
  onRemove(file: FilePart): void;
}

const megabyte = 1_048_576; // bytes

/** Where files for the answer are chosen. */
export function FileUpload({ assignment, picked, deleting, onPick, onRemove }: Props) {
  const { global, colors } = useTheme();
  // Must stay below useTheme, since React needs the same hooks to run on every render.
  if (!takesFiles(assignment)) return null;
  // Without a setting, one file is allowed. The limit gets no default here because the size line
  // below is shown only for a limit that the site has set.
  const { allowed_upload_files: allowed = 1, file_upload_limit: limit } = assignment.settings ?? {};
  const noOfFiles = Number(allowed);
  const hasGrade = isGraded(assignment);
  const pick = () => {
    // Counts what may still be added: with 3 allowed and 1 picked there is room for 2, and the
    // picker allows several at once. With room for 1 it allows a single file, and with none an
    // alert appears instead.
    const room = noOfFiles - picked.length;
    if (room <= 0) {
      dialogs.alert(t('common:errorAlertTitle'), t('assignment:maxAttachmentUpload', { count: noOfFiles }));
      return;
    }
    // The picker takes its limit in bytes, so a setting of 2 becomes 2,097,152; without one, a
    // single megabyte applies.
    void handleAssignmentFileSelection({
      t,
      handleSelection: onPick,
      settings: {
        type: getAssignmentFilesTypes(),
        noOfFiles: room,
        size: megabyte * Number(limit ?? 1),
        allowMultiSelection: room > 1,
      },
    });
  };
  // Once there is a grade, the button and hints disappear and the picked files are drawn without a
  // way to delete them.
  return (
    <View style={[styles.box, { backgroundColor: colors.bodyFrontBg }]}>
      {hasGrade ? null : (
        <>
          <Text style={global.textAlt}>{t('assignment:maxAttachmentUpload', { count: noOfFiles })}</Text>
          <AppButton global={global} isSecondary label={t('assignment:chooseFile')} onPress={pick} />
          <Text style={global.textAlt}>
            {withColon(t('assignment:fileSupport'))}
            <Text style={global.textAltSemi}>{t('assignment:fileSupportDescription')}</Text>
          </Text>
        </>
      )}
      {Number(limit) ? (
        <Text style={global.textAlt}>
          {t('assignment:totalFileSize')} <Text style={global.textAltSemi}>{sizeText(limit ?? 1, 'MB')}</Text>
        </Text>
      ) : null}
      {picked.map(file => (
        <File
          key={file.uri}
          file={file}
          hideEdit={hasGrade}
          deleting={deleting.has(file.name)}
          onPress={onRemove}
        />
      ))}
    </View>
  );
}

/**
 * The delete icon is 24 wide inside a target of 44, which leaves 10 on each side; hence the
 * smaller padding at the end of the row.
 */
const styles = StyleSheet.create({
  box: { gap: 10, padding: 14, borderRadius: 10 },
  flat: { marginHorizontal: 0, marginBottom: 0 },
  file: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 56,
    paddingStart: 10,
    paddingEnd: 4,
    borderRadius: 10,
  },
  texts: { flex: 1, paddingVertical: 6 },
  target: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
