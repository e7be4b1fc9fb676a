/*
 * Shows a file as a row with its name, its size and a button that hands its address to
 * useDocument. While that hook reports progress, a ring takes the place of the button, so the same
 * row can't start a second download. A file with neither name nor address gives no row.
 */
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { documentFilename, isInExtensionList } from '@/common/files';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { siteSizeText } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { useDocument } from '@/content/files/useDocument';
import { dialogs } from '@/platform/dialogs';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';

import { DownloadRing } from './DownloadRing';

export interface AttachedFile {
  id?: Id;
  name?: string;
  url?: string;
  /**
   * An absent, empty or zero size leaves the line out.
   */
  size?: number | string; // as the site writes it
}

/** A file of a course or lesson, with the button that opens it. */
export function Attachment({
  file,
  containerStyle,
}: {
  file: AttachedFile;
  containerStyle?: StyleProp<ViewStyle>;
}) {
  const { global, colors } = useTheme();
  const { progress, open } = useDocument();
  const { url = '', size } = file;
  // An empty name counts as none, and the last part of the address steps in: files/plan.pdf gives
  // plan.pdf. Without an address this is an empty string, and nothing is drawn.
  const name = file.name || url.split('/').at(-1);
  if (!name) return null;
  const press = () => {
    // The address decides whether the file can be opened, not the name shown. Any other address
    // gets an alert instead.
    if (isInExtensionList(url)) open(url, documentFilename(name));
    else dialogs.alert(t('course:materialRequiresConnection'));
  };
  return (
    <View style={[styles.row, { borderColor: colors.borderColor }, containerStyle]}>
      <Icon fontIconName="file-archive" size={32} tintColor={colors.textColor} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={global.text}>
          {name}
        </Text>
        {size ? <Text style={global.textMeta}>{siteSizeText(String(size))}</Text> : null}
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
          <DownloadRing size={32} progress={progress} color={colors.highlightColor} />
        </View>
      )}
    </View>
  );
}

/**
 * The action box measures 44 by 44 around button and ring alike, so the row doesn't move when they
 * change places.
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
