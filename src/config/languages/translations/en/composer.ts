/** Writing: posts, comments, replies, messages. */
export const composer = {
  'common.showMore': 'Show more',
  'common.showLess': 'Show less',
  'common.send': 'Send',
  'empty.resultsTitle': 'Nothing found',
  'messages.typeMessage': 'Type a message',
  'messages.emptyPostTitle': 'Nothing to post yet',
  'messages.emptyPostMessage': 'Write something or attach a photo, a video or a document.',
  'newReply.removeModalTitle': 'Remove this photo?',
  'newReply.removeModalMessage': 'It will be taken out of your post.',
  'newReply.removeModalCancel': 'Cancel',
  'newReply.removeModalOk': 'Remove',
  'newReply.removeFileModalTitle': 'Remove this document?',
  'newReply.removeFileModalMessage': 'It will be taken out of your post.',
  'video.removeModalTitle': 'Remove this video?',
  'video.removeModalMessage': 'It will be taken out of your post.',
};
