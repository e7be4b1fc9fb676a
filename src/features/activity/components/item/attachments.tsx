/*
 * Shows the GIF, the documents and the poll of a post; documents and poll have no press handlers
 * here. GIF and documents arrive as props, while PollQuestion reads the poll from the store by the
 * post's id.
 */
import { StyleSheet, Text, View } from 'react-native';

import type { DocumentRecord } from '@/api/records/media';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { AutoSizeImage } from '@/ui/images/AutoSizeImage';

import { getActivityById } from '../../selectors';

/** The following show what is attached until the features that open it are part of the app. */

export const GifPicture = ({ url }: { url?: string }) => <AutoSizeImage url={url} style={styles.gif} />;

/**
 * Under each name stand extension and size: pdf and 2 MB give PDF · 2 MB, and if one is missing,
 * filter drops it along with the separator. A null or undefined title gives way to the filename,
 * an empty one doesn't.
 */
export function DocumentNames({ documents }: { documents: readonly DocumentRecord[] }) {
  const { colors, baseFontStyle } = useTheme();
  return (
    <View style={[styles.box, { borderColor: colors.borderColor }]}>
      {documents.map(({ id, title, filename, extension, size }) => (
        <View key={id} style={styles.document}>
          <Icon fontIconName="file" weight={400} size={26} tintColor={colors.textIconColor} />
          <View style={styles.names}>
            <Text numberOfLines={1} style={baseFontStyle(15)}>
              {title ?? filename}
            </Text>
            <Text style={[baseFontStyle(12), { color: colors.descLightTextColor }]}>
              {[extension?.toUpperCase(), size].filter(Boolean).join(' · ')}
            </Text>
          </View>
        </View>
      ))}
    </View>
  );
}

export function PollQuestion({ activityId }: { activityId: number }) {
  const { colors, baseFontStyle } = useTheme();
  // Posts are looked up by the id as text, and the first entry of fx_poll is used. A missing post
  // or poll gives undefined, and nothing is drawn.
  const poll = useAppSelector(state => getActivityById(state)(String(activityId))?.fx_poll?.[0]);
  if (!poll) return null;
  // sort changes an array in place, so it works on a copy and the options in the store keep their
  // order. Options with option_order 3, 1, 2 are drawn as 1, 2, 3.
  const options = [...poll.options].sort((one, other) => one.option_order - other.option_order);
  return (
    <View style={[styles.box, styles.poll, { borderColor: colors.borderColor }]}>
      <Text style={[baseFontStyle(16), styles.question]}>{poll.question}</Text>
      {options.map(({ id, option_title }) => (
        <View key={id} style={[styles.option, { backgroundColor: colors.bodyBg }]}>
          <Text style={baseFontStyle(15)}>{option_title}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  gif: { borderRadius: 8 },
  box: { borderWidth: StyleSheet.hairlineWidth, borderRadius: 8, marginTop: 4, overflow: 'hidden' },
  document: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 12,
    paddingVertical: 9,
    gap: 10,
  },
  names: { flex: 1 },
  poll: { padding: 12, gap: 8 },
  question: { fontWeight: '600' },
  option: { paddingHorizontal: 12, paddingVertical: 11, borderRadius: 6 },
});
