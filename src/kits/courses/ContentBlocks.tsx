import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { BlocksList } from '@/kits/blocks/BlocksList';

type Props = Pick<ComponentProps<typeof BlocksList>, 'blocks' | 'navigation' | 'isNavActive' | 'width'>;

/** What a course, lesson or quiz is about, as part of a page that scrolls. The page has its margins already. */
export const ContentBlocks = (props: Props) => (
  <BlocksList
    width={useWindowWidth() - 2 * GUTTER}
    scrollEnabled={false}
    isContent
    style={styles.blocks}
    {...props}
  />
);

const styles = StyleSheet.create({ blocks: { marginHorizontal: -GUTTER } }); // each block brings them too
