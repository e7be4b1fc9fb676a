/*
 * Draws the answers of a quiz question as numbered rows to drag, and hands their order on as a
 * list of ids. Nothing is kept here: the order comes in with `value`, a drag calls `save` with the
 * ids in their new order, and the rows follow when the changed `value` comes back.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';
import { MovableRow } from '@/ui/inputs/sorting/MovableRow';
import { AppSortableList } from '@/ui/SortableList';

import { type Answer, idsIn } from './answers';
import type { InputProps } from './inputProps';

function Row({ answer, number, isHeld }: { answer: Answer; number: number; isHeld: boolean }) {
  const { global, colors } = useTheme();
  const { answer_title: title, answer_view_format: format } = answer;
  // An answer in the 'text' format shows no picture even if its image data holds one. The title is
  // left out further down just when the format is 'image' and a picture was found, so an image
  // answer without its picture still has words to go by.
  const picture = format === 'text' ? undefined : fromPhp(answer.image_data).image_url;
  return (
    <View style={styles.row}>
      <Text style={[global.text, styles.number]}>{number}</Text>
      <View
        style={[
          styles.card,
          { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg },
          isHeld && styles.held,
        ]}
      >
        {picture ? <AppImage source={{ uri: picture }} style={styles.picture} /> : null}
        {picture && format === 'image' ? null : (
          <Text style={[global.text, styles.title]}>{decodeHtmlEntities(title)}</Text>
        )}
        <View style={styles.grip}>
          <Icon fontIconName="align-justify" weight={400} size={20} tintColor={colors.textIconColor} />
        </View>
      </View>
    </View>
  );
}

/** Rows to drag into their order. */
export function Ordering({ answers, value, save }: InputProps) {
  const order = idsIn(value);
  // The ids as one string, such as "7,3,5", let the memo compare the order by content: a new array
  // with the same ids gives the same rows.
  const key = order.join();
  // Ids are compared as strings because `split` yields strings. An id without an answer becomes an
  // empty list, which `flatMap` drops; so does the lone '' that an empty order gives.
  const rows = useMemo(
    () => key.split(',').flatMap(id => answers.find(({ answer_id: each }) => String(each) === id) ?? []),
    [answers, key],
  );
  return (
    <AppSortableList
      data={rows}
      keyExtractor={({ answer_id: id }) => String(id)}
      scrollEnabled={false}
      onChangeOrder={changed => save(changed.map(({ answer_id: id }) => id))}
      renderItem={({ item, index, active, moveRow }) => (
        <MovableRow label={decodeHtmlEntities(item.answer_title)} index={index} moveRow={moveRow}>
          <Row answer={item} number={index + 1} isHeld={active} />
        </MovableRow>
      )}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingBottom: GUTTER },
  number: { minWidth: 2 * GUTTER, textAlign: 'center' },
  card: {
    flex: 1,
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
  held: { boxShadow: '4px 4px 6px rgba(0, 0, 0, 0.5)' },
  picture: { width: 50, height: 50 },
  title: { flex: 1 },
  grip: { marginStart: 'auto' },
});
