/*
 * Lets a member drag answers from a bar onto numbered areas, or onto pictures for image_matching.
 * The saved value is a list of answer ids whose position is the area's index. A drop writes the
 * option's id at that position and saves the list, and the new value then comes back to fill the
 * area.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { fromPhp, isSameId } from '@/common/records';
import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import { isTabletOrIPad, useWindow } from '@/config/theme/windowSize';
import { ShortHtml } from '@/content/html/ShortHtml';
import { useAnimatedScrollHandler, useSharedValue } from '@/platform/animation';
import type { Size } from '@/platform/types';
import { useTheme } from '@/store/useTheme';
import { DropArea } from '@/ui/dragAndDrop/DropArea';
import { DropAreaList } from '@/ui/dragAndDrop/DropAreaList';
import { DropZoneProvider } from '@/ui/dragAndDrop/Dropzone';
import { OptionsScrollview } from '@/ui/dragAndDrop/OptionsScrollview';
import { AppImage } from '@/ui/images/AppImage';
import { AutoSizeImage } from '@/ui/images/AutoSizeImage';

import { type Answer, idsIn, putAt } from './answers';
import type { InputProps } from './inputProps';

interface Option {
  value: number;
  title: string;
}

/**
 * Two phone cells and their side margins fill the padded width exactly: were GUTTER 16, a window
 * of 400 would give cells of 168, and 2 x 168 + 4 x 8 = 368 = 400 - 2 x 16.
 */
const cellIn = (window: Size) => (isTabletOrIPad(window) ? window.width / 4 : window.width / 2 - 2 * GUTTER);

/** Answers to drag from a bar to where they belong: to a place each, or to a picture each. */
export function Matching({ question, answers, value, save }: InputProps) {
  const { global, colors } = useTheme();
  const cellWidth = useWindow(cellIn);
  const hasPictures = question.question.question_type === 'image_matching';
  const placed = idsIn(value);
  // The bar follows the answers prop, but the areas and the saved positions follow
  // question.answers. The two orders may differ, so an index from one must not be used in the
  // other.
  const options = useMemo(
    () => answers.map(({ answer_id, answer_title }): Option => ({ value: answer_id, title: answer_title })),
    [answers],
  );
  // Carries the list's scroll position to the DropZoneProvider, as areas move with scrolling.
  const yOffset = useSharedValue(0);
  const follow = useAnimatedScrollHandler(({ contentOffset }) => {
    yOffset.set(contentOffset.y);
  });
  // A text that changes whenever a placement does; as extraData it tells the list to redraw
  // although its data is the same.
  const answerHash = JSON.stringify(placed);

  // With [7, 3] saved, area 0 shows the title of answer 7. If no answer matches, the area is drawn
  // unfilled.
  const titleIn = (index: number) =>
    question.answers.find(({ answer_id: id }) => isSameId(id, placed[index]))?.answer_title;
  const pictureOf = (answer: Answer) => {
    const url = fromPhp(answer.image_data).image_url;
    if (hasPictures)
      return <AppImage source={{ uri: url }} resizeMode="contain" style={styles.cellPicture} />;
    return url ? <AutoSizeImage url={url} style={styles.picture} /> : undefined;
  };
  const draw = (title: string) =>
    hasPictures ? (
      <View style={styles.answer}>
        <ShortHtml html={title} size={60} imageWidth={50} textStyle={global.text} />
      </View>
    ) : (
      <Text style={[global.text, styles.answer]}>{decodeHtmlEntities(title)}</Text>
    );
  // The list's key changes along with numColumns, so another kind of question mounts a new list;
  // React Native's FlatList, for one, cannot change its columns in place.
  return (
    <DropZoneProvider<Option>
      yOffset={yOffset}
      onItemDropped={(option, _index, area) => save(putAt(placed, area, option.value))}
      style={styles.whole}
    >
      <OptionsScrollview options={options} />
      <DropAreaList
        key={hasPictures ? 'pictures' : 'places'}
        data={question.answers}
        numColumns={hasPictures ? 2 : 1}
        keyExtractor={({ answer_id: id }) => String(id)}
        extraData={answerHash}
        onScroll={follow}
        style={{ backgroundColor: colors.bodyBg }}
        contentContainerStyle={styles.areas}
        renderItem={({ item, index }) => {
          // The spoken label is '3' for an unfilled third area and '3: title' for a filled one,
          // with tags removed.
          const title = titleIn(index);
          return (
            <DropArea
              index={index}
              label={`${index + 1}${title ? `: ${stripHTMLTags(title)}` : ''}`}
              title={pictureOf(item)}
              answer={title ? draw(title) : undefined}
              answerHash={answerHash}
              activeColor={colors.primaryColor}
              inActiveColor={colors.borderColor}
              style={[styles.area, hasPictures && [styles.cell, { width: cellWidth }]]}
            />
          );
        }}
      />
    </DropZoneProvider>
  );
}

/**
 * The negative margin widens the whole by a GUTTER on each side, and the padding of areas brings
 * the content back in.
 */
const styles = StyleSheet.create({
  whole: { flex: 1, marginHorizontal: -GUTTER },
  areas: { padding: GUTTER, paddingBottom: 3 * GUTTER },
  area: { marginBottom: GUTTER },
  cell: { marginHorizontal: GUTTER / 2 },
  picture: { width: 150, height: 150, marginBottom: 8, borderRadius: 10 },
  cellPicture: { width: '100%', aspectRatio: 16 / 9, marginBottom: 8, borderRadius: 10 },
  answer: { padding: GUTTER },
});
