import { ListHeader } from '@/ui/header/ListHeader';

import { TabRoot } from './headers/TabRoot';

/** Headers that follow the scroll, and filters. */
export default function HeadersPage() {
  return (
    <>
      <TabRoot />
      <ListHeader title="HEADER OF A SECTION" />
    </>
  );
}
