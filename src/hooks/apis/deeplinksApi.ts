import type { RouteRequest, ScreenNavigation } from '@/navigation/types';
import type { DeepLinkRecord } from '@/records/common';

import { filter, hookApi, step } from '../define';

type LinkFilter = (result: boolean, link: DeepLinkRecord, navigation: ScreenNavigation) => unknown;
type LinkOpener = (
  path: string,
  query: Record<string, string>,
  navigate: (route: RouteRequest) => void,
) => void;

/** Links into the app. */
export const createDeeplinksApi = () =>
  hookApi({
    /** Asked first about every link. Any result but false settles it: true for "opened". */
    deeplinksWithoutEmbeddedReturnValueFilter: filter<LinkFilter>(),
    /** Asked about the links that the app doesn't know. */
    deeplinksReturnValueFilter: filter<LinkFilter>(),
    /** Opens all links from outside, except those of the app's own scheme. */
    externalLinkNavigate: step<LinkOpener>(),
  });
