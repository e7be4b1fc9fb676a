/*
 * Shows a file as a row with its name, its size if there is one, and a download button. A press
 * checks the address for a known extension and then opens the file through useDocument, or else
 * shows a message. While useDocument reports progress, a ring takes the button's place, so the
 * same row cannot be pressed again.
 */
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { documentFilename, isInExtensionList } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { AppAlert } from '@/platform/dialogs';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';
import { ProgressRing } from '@/ui/ProgressRing';

import { useDocument } from '../../../memberpress/parts/useDocument';

export interface AttachedFile {
  id?: number | string;
  name?: string;
  url?: string;
  size?: number | string; // as the site writes it
}

const ringTime = 1000; // ms that the ring stays at the end

/** A file of a course or lesson, with the button that opens it. */
export function Attachment({
  file,
  containerStyle,
}: {
  file: AttachedFile;
  containerStyle?: StyleProp<ViewStyle>;
}) {
  const { global, colors } = useTheme();
  const { progress, open } = useDocument(ringTime);
  const { url = '', size } = file;
  // An empty name falls back to the last part of the address: 'files/plan.pdf' gives 'plan.pdf'.
  // With neither of them the result is empty and no row is drawn.
  const name = file.name || url.split('/').at(-1);
  if (!name) return null;
  const press = () => {
    // The address decides whether the file can be opened, not the name; the name only goes into
    // the filename for the document.
    if (isInExtensionList(url)) open(url, documentFilename(name));
    else AppAlert.alert(t('course:materialRequiresConnection'));
  };
  // Progress is undefined when nothing is under way, so a download at 0 already shows the ring. It
  // counts in percent and the ring takes a fraction: 50 becomes 0.5.
  return (
    <View style={[styles.row, { borderColor: colors.borderColor }, containerStyle]}>
      <Icon fontIconName="file-archive" size={32} tintColor={colors.textColor} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={global.text}>
          {name}
        </Text>
        {size ? <Text style={global.textMeta}>{size}</Text> : null}
      </View>
      {progress === undefined ? (
        <IconButton
          icon={{ fontIconName: 'download', weight: 400 }}
          size={32}
          tintColor={colors.secondaryButtonColor}
          accessibilityLabel={`${t('common:download')} ${name}`}
          pressHandler={press}
          touchableStyle={styles.action}
        />
      ) : (
        <View style={styles.action}>
          <ProgressRing
            size={32}
            thickness={3}
            progress={progress / 100}
            color={colors.highlightColor}
            unfilledColor="rgba(0, 0, 0, 0.24)"
          />
        </View>
      )}
    </View>
  );
}

/**
 * Button and ring share the fixed 44-point box of action, so the texts do not move when one
 * replaces the other.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: GUTTER,
    marginBottom: 10,
    padding: 10,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
  texts: { flex: 1, gap: 2 },
  action: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
