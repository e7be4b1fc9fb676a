/** An app shown by the preview of the site's administrators has no store page and gets no push messages. */
export const isPreview = () => Boolean((globalThis as { native_previewer?: unknown }).native_previewer);
