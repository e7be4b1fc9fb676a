/*
 * Draws one dot for each page in a row, the current one opaque and the others translucent. A
 * single page, or none, needs no dots. With 3 pages and a `currentPage` of 1 the middle dot is the
 * bright one.
 */
import { StyleSheet, View } from 'react-native';

interface Props {
  totalPages: number;
  currentPage: number; // from 0
  dotSize?: number;
}

export const ViewPagerIndicator = ({ totalPages, currentPage, dotSize = 6 }: Props) =>
  totalPages <= 1 ? null : (
    <View style={styles.row}>
      {Array.from({ length: totalPages }, (_, page) => (
        <View
          key={page}
          style={{
            width: dotSize,
            height: dotSize,
            borderRadius: dotSize / 2,
            backgroundColor: page === currentPage ? '#fff' : '#fff5',
          }}
        />
      ))}
    </View>
  );

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 8 } });
