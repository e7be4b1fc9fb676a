/** Properties of the buttons above the keyboard, in every composer. */
export type ComposerButtonProps =
  | 'navigation richTextEnabled photosEnabled videosEnabled docsEnabled gifsEnabled pollEnabled pollId'
  | 'richTextButtonOnPress photoButtonOnPress videoButtonOnPress docButtonOnPress toggleGifSelector'
  | 'RichTextButton PhotoButton VideoButton DocButton GifButton PollButton renderMoreOptions';
