/**
 * Labels for creating things, part of the English present at start.
 */
export const header = {
  'header.createPost': 'New post',
  'header.addNew': 'Add',
  'header.newMessage': 'New message',
};
