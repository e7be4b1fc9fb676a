import { filter, hookApi, type Query, slot } from '../define';

/** Photos and videos of the whole site. */
export const createPhotosScreenApi = () =>
  hookApi({
    fetchParamsFilter: filter<(query: Query) => Query>(),
    /** Below a photo or video that fills the screen. */
    ActivityCommentButton:
      slot<'t global tintColor pressHandler containerStyle lightMode size colors buttonStyle item DefaultComponent'>(),
  });
