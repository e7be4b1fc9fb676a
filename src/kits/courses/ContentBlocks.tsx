import type { ComponentProps } from 'react';

import { DEVICE_WIDTH } from '@/config/theme/dimensions';
import { BlocksList } from '@/kits/blocks/BlocksList';

type Props = Pick<
  ComponentProps<typeof BlocksList>,
  'blocks' | 'navigation' | 'isNavActive' | 'width' | 'style'
>;

/** What a course, lesson or quiz is about, as part of a page that scrolls. */
export const ContentBlocks = (props: Props) => (
  <BlocksList width={DEVICE_WIDTH - 40} scrollEnabled={false} isContent {...props} />
);
