/*
 * Keeps one function from style to style, which each call of `setModalStyle` replaces.
 */
import { filter, hookApi } from '../define';

/** The app doesn't read it. */
export const createModalApi = () =>
  hookApi({}, { modalStyle: filter<(style: object) => object>() }, api => ({
    setModalStyle: (change: typeof api.modalStyle) => (api.modalStyle = change),
  }));
