import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { FadingLoader, type WaitingProps } from '@/ui/loaders/FadingLoader';
import { useIsDue } from '@/ui/sharedHooks/useIsDue';

import { useCardPicture, wStyles } from './cardGeometry';

interface Props extends WaitingProps {
  /**
   * Undefined leaves the title row out; an empty string keeps it, with the bar for the link.
   */
  title?: string;
  headerTextColor?: string;
  WidgetIcon?: ReactNode;
}

/**
 * Flattening first lets it read a style that is an array or registered as well as a plain object.
 * Without a font size it gives undefined.
 */
const fontSizeOf = (style: object) => StyleSheet.flatten<{ fontSize?: number }>(style).fontSize;
/**
 * Draws at least one: a count of undefined or 0 both become 1. With a count of 4 the indexes run
 * from 0 to 3, and isLast is true at 3.
 */
const times = (count = 1, draw: (index: number, isLast: boolean) => ReactNode) =>
  Array.from({ length: count || 1 }, (_, index) => draw(index, index === (count || 1) - 1));

/** What a widget will look like, under its title. */
function Placeholder({ delay, children, ...props }: Props & { children: ReactNode }) {
  const { title, headerTextColor, WidgetIcon, global, colors, navigation } = props;
  // The hook runs on every render, and the early return follows it, so the order of hooks holds.
  if (!useIsDue(delay)) return null;
  // Hidden from screen readers, as none of these shapes says anything. Without a title the header
  // remains as an empty view, whose margins still keep 10 above and 10 below.
  return (
    <View aria-hidden>
      <View style={[styles.header, title !== undefined && styles.titled]}>
        {title === undefined ? null : (
          <>
            {WidgetIcon}
            <Text style={[global.widgetTitle, headerTextColor ? { color: headerTextColor } : undefined]}>
              {title}
            </Text>
            <View style={styles.space} />
            <FadingLoader
              colors={colors}
              global={global}
              navigation={navigation}
              width="15%"
              height={fontSizeOf(global.seeLink)}
            />
          </>
        )}
      </View>
      {children}
    </View>
  );
}

/**
 * Picks the three props each FadingLoader needs, so that title, count or delay don't reach it by a
 * spread.
 */
const lookOf = ({ colors, global, navigation }: Props) => ({ colors, global, navigation });

/** Rows with a round picture. */
export function FadingForumsItem(props: Props) {
  const look = lookOf(props);
  // With a count, every row but the last has a line below: of four, the first three. Without one,
  // the single row is the last yet keeps its line.
  return (
    <Placeholder {...props}>
      {times(props.count, (index, isLast) => (
        <View key={index} style={styles.row}>
          <FadingLoader {...look} type="avatar" size={60} />
          <View style={[styles.texts, (!isLast || props.count === undefined) && props.global.bottomBorder]}>
            <FadingLoader {...look} width="80%" />
            <FadingLoader {...look} width="40%" />
          </View>
        </View>
      ))}
    </Placeholder>
  );
}

/** Cards side by side. */
export function FadingCourseItem(props: Props) {
  const look = lookOf(props);
  // Asked for here rather than inside Placeholder, because the shapes are built before Placeholder
  // decides whether to show them.
  const { width, height } = useCardPicture();
  // The two bars under the picture are as high as the letters of a blog title.
  const line = fontSizeOf(props.global.blogItemTitle);
  return (
    <Placeholder {...props}>
      <View style={styles.cards}>
        {times(props.count, index => (
          <View key={index} style={[styles.card, { width }]}>
            <FadingLoader {...look} type="image" width={width} height={height} borderRadius={14} />
            <FadingLoader {...look} width="80%" height={line} />
            <FadingLoader {...look} width="60%" height={line} />
          </View>
        ))}
      </View>
    </Placeholder>
  );
}

/** Round pictures side by side. */
export function FadingUserItem(props: Props) {
  // Pictures that don't fit the width are cut off at the edge, not wrapped or shrunk, so the count
  // may be larger than the space.
  return (
    <Placeholder {...props}>
      <View style={styles.members}>
        {times(props.count, index => (
          <View key={index} style={styles.member}>
            <FadingLoader {...lookOf(props)} type="avatar" size={60} />
          </View>
        ))}
      </View>
    </Placeholder>
  );
}

/**
 * Padding and margin add up before the first round picture: GUTTER / 2 plus GUTTER / 2.5 makes 0.9
 * of GUTTER. The style titled comes after header in its array and replaces only the margin above.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: 10,
    marginBottom: 10,
    marginHorizontal: GUTTER,
  },
  titled: { marginTop: 1.5 * GUTTER },
  space: { flex: 1 },
  row: { flexDirection: 'row', gap: 12, marginHorizontal: GUTTER, paddingTop: 12 },
  texts: { flex: 1, justifyContent: 'center', gap: 10, paddingBottom: 12 },
  cards: { flexDirection: 'row', paddingHorizontal: wStyles.container },
  card: { gap: 8, marginEnd: wStyles.item, marginBottom: GUTTER },
  members: { flexDirection: 'row', paddingStart: GUTTER / 2, overflow: 'hidden' },
  member: { marginStart: GUTTER / 2.5, marginVertical: GUTTER / 2 },
});
