import type { ComponentProps } from 'react';

import { useReadingColumn } from '@/config/theme/windowSize';

import { KeyboardAwareScrollView } from './KeyboardAwareScrollView';

/** A page of fields. On tablets all of them keep to one column. */
export function FormScrollView({
  contentContainerStyle,
  ...page
}: ComponentProps<typeof KeyboardAwareScrollView>) {
  const readingColumn = useReadingColumn();
  return <KeyboardAwareScrollView {...page} contentContainerStyle={[readingColumn, contentContainerStyle]} />;
}
