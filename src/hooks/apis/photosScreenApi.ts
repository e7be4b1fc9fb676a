import { hookApi, type Query, requestFilter, slot } from '../define';

/** Photos and videos of the whole site. */
export const createPhotosScreenApi = () =>
  hookApi({
    fetchParamsFilter: requestFilter<(query: Query) => Query>(),
    /** Below a photo or video that fills the screen. */
    ActivityCommentButton:
      slot<'t global tintColor pressHandler containerStyle lightMode size colors buttonStyle item DefaultComponent'>(),
  });
