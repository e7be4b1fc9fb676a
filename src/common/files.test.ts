/*
 * Checks how names, endings and MIME types are worked out from addresses, local paths and picked
 * files. Calls run while the table is built, so one that throws stops the whole table, not just
 * its row. Rows are compared with toEqual, because some results are objects and one expectation is
 * a matcher.
 */
import {
  documentFilename,
  getMimeType,
  getUrlFileFormat,
  imageToFile,
  isInExtensionList,
  nameOfPicked,
} from './files';

/**
 * Has the 8-4-4-4-12 hex shape that nameOfPicked rejects as a name, so rows using it must fall
 * back to another name or to the clock.
 */
const random = '1F0A2B3C-11AA-22BB-33CC-0123456789AB';

// Two limits meet in the long names. 100 characters less the 5 of ".docx" leave 95. "字" takes 3
// bytes, so 75 of them and ".pdf" make 229 of 230 bytes, and one more would make 232. In the emoji
// row the cut at 96 falls inside a surrogate pair, and the half must go too. The camera row reads
// the real clock, hence a pattern.
test.each<[what: string, result: unknown, expected: unknown]>([
  ['name of an address', documentFilename('https://a.org/x/My%20plan.pdf?v=1#2'), 'My plan.pdf'],
  ['name that is no path', documentFilename('https://a.org/..%2F..%2Fetc%2Fpasswd'), '..-..-etc-passwd'],
  ['name of a parent folder', documentFilename('https://a.org/x/..'), 'document'],
  ['name with a broken code', documentFilename('https://a.org/100%.pdf'), '100%.pdf'],
  ['local name', documentFilename('/docs/a#1?.pdf'), 'a#1-.pdf'],
  ['long name', documentFilename(`${'a'.repeat(200)}.docx`), `${'a'.repeat(95)}.docx`],
  ['long name in another script', documentFilename(`${'字'.repeat(100)}.pdf`), `${'字'.repeat(75)}.pdf`],
  ['name turned around', documentFilename('invoice\u202efdp.exe'), 'invoicefdp.exe'],
  ['name cut through an emoji', documentFilename(`${'a'.repeat(95)}😀😀.pdf`), `${'a'.repeat(95)}.pdf`],
  [
    'format of an address',
    getUrlFileFormat('https://a.org/a.b.PDF?x=.png'),
    { filename: 'a.b.PDF', extension: 'pdf' },
  ],
  [
    'format of a local file',
    getUrlFileFormat('file:///x/a#1.pdf'),
    { filename: 'a#1.pdf', extension: 'pdf' },
  ],
  ['no format', getUrlFileFormat('https://a.org/x/'), { filename: '', extension: '' }],
  ['known document', isInExtensionList('A.DOCX'), true],
  ['unknown document', isInExtensionList('a.exe'), false],
  ['kind of a name', getMimeType('x/photo.JPG'), 'image/jpeg'],
  ['kind of an ending', getMimeType('mp4'), 'video/mp4'],
  ['no kind', getMimeType('x.unknown'), undefined],
  [
    'picked picture',
    imageToFile({ path: '/tmp/a.png', mime: 'image/png', size: 3 }),
    { uri: 'file:///tmp/a.png', name: 'a.png', type: 'image/png', size: 3 },
  ],
  [
    'picked, and left as it was under a name for what is converted',
    imageToFile({ path: '/tmp/1F.jpg', mime: 'image/heic' }),
    { uri: 'file:///tmp/1F.jpg', name: '1F.heic', type: 'image/heic' },
  ],
  [
    'picked in a browser',
    imageToFile({ path: 'blob:http://a.org/1f-2e', mime: 'image/jpeg', filename: 'Jetty.jpg' }),
    { uri: 'blob:http://a.org/1f-2e', name: 'Jetty.jpg', type: 'image/jpeg' },
  ],
  [
    'converted by an iPhone, which keeps the copy under a random name',
    nameOfPicked({ path: `/tmp/${random}.jpg`, mime: 'image/jpeg', filename: 'IMG_0007.HEIC' }),
    'IMG_0007.jpg',
  ],
  [
    'taken with the camera',
    nameOfPicked({ path: `/tmp/${random}.jpg`, mime: 'image/jpeg', filename: `image-${random}.jpg` }),
    expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d-\d\d-\d\d\.jpg$/),
  ],
])('%s', (_what, result, expected) => expect(result).toEqual(expected));
