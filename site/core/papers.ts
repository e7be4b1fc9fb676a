/*
 * Makes files in memory from a title and some lines of text. `writePaper` chooses a builder by
 * extension and returns the content type with the bytes. The docx and xlsx builders write XML
 * parts and pack them with `zip`, while `pdf` writes its objects and their offset table by hand.
 * Offsets and lengths must match the bytes exactly, so text has to be in its final form before it
 * is measured.
 */
import { crc32 } from 'node:zlib';

/** Documents that open in a reader, written from a title and a text. */
const escapeXml = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;');

/** A zip file whose entries are stored as they are. */
export function zip(entries: Readonly<Record<string, string>>): Buffer {
  const parts: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;
  for (const [path, text] of Object.entries(entries)) {
    const [name, data] = [Buffer.from(path), Buffer.from(text)];
    // These 26 bytes are the same in an entry's local header and in its directory record, so they
    // are built once. Both sizes are equal and the method field stays zero, as nothing is
    // compressed.
    const facts = Buffer.alloc(26);
    facts.writeUInt16LE(20, 0);
    facts.writeUInt32LE(crc32(data), 10);
    facts.writeUInt32LE(data.length, 14);
    facts.writeUInt32LE(data.length, 18);
    facts.writeUInt16LE(name.length, 22);
    // The rest of the directory record. Its last field tells where the local header begins, 0 for
    // the first entry, so `offset` may grow only after this is written.
    const place = Buffer.alloc(14);
    place.writeUInt32LE(offset, 10);
    const local = Buffer.concat([Buffer.from('PK\x03\x04', 'latin1'), facts, name, data]);
    parts.push(local);
    directory.push(Buffer.concat([Buffer.from('PK\x01\x02\x14\x00', 'latin1'), facts, place, name]));
    offset += local.length;
  }
  const list = Buffer.concat(directory);
  // The closing record: the number of entries twice, then the length and the start of the
  // directory. By now `offset` is the length of all local parts together, which is where the
  // directory follows.
  const end = Buffer.alloc(22);
  end.write('PK\x05\x06', 0, 'latin1');
  end.writeUInt16LE(parts.length, 8);
  end.writeUInt16LE(parts.length, 10);
  end.writeUInt32LE(list.length, 12);
  end.writeUInt32LE(offset, 16);
  return Buffer.concat([...parts, list, end]);
}

/**
 * `part` comes without a leading slash, like the names in the zip; the slash is added here.
 */
const types = (part: string, kind: string) =>
  `<?xml version="1.0"?><Types xmlns="http://schemas.openxmlformats.org/package/2006/content-types">` +
  `<Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>` +
  `<Default Extension="xml" ContentType="application/xml"/><Override PartName="/${part}" ContentType="${kind}"/></Types>`;

/**
 * The id is fixed because a relations file made here holds a single relation; the workbook finds
 * its sheet by `r1`.
 */
const relations = (target: string, kind: string) =>
  `<?xml version="1.0"?><Relationships xmlns="http://schemas.openxmlformats.org/package/2006/relationships">` +
  `<Relationship Id="r1" Target="${target}" Type="http://schemas.openxmlformats.org/officeDocument/2006/relationships/${kind}"/></Relationships>`;

function docx(title: string, lines: readonly string[]): Buffer {
  const paragraphs = [title, ...lines].map(
    line => `<w:p><w:r><w:t xml:space="preserve">${escapeXml(line)}</w:t></w:r></w:p>`,
  );
  return zip({
    '[Content_Types].xml': types(
      'word/document.xml',
      'application/vnd.openxmlformats-officedocument.wordprocessingml.document.main+xml',
    ),
    '_rels/.rels': relations('word/document.xml', 'officeDocument'),
    'word/document.xml': `<?xml version="1.0"?><w:document xmlns:w="http://schemas.openxmlformats.org/wordprocessingml/2006/main"><w:body>${paragraphs.join('')}</w:body></w:document>`,
  });
}

function xlsx(rows: readonly (readonly string[])[]): Buffer {
  const main = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main';
  const cells = rows.map(
    row =>
      `<row>${row.map(cell => `<c t="inlineStr"><is><t>${escapeXml(cell)}</t></is></c>`).join('')}</row>`,
  );
  // `types` names one part, but a workbook also has a sheet: the closing tag is swapped for a
  // second entry followed by that tag.
  const override =
    '<Override PartName="/xl/worksheets/sheet1.xml" ContentType="application/vnd.openxmlformats-officedocument.spreadsheetml.worksheet+xml"/></Types>';
  return zip({
    '[Content_Types].xml': types(
      'xl/workbook.xml',
      'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet.main+xml',
    ).replace('</Types>', override),
    '_rels/.rels': relations('xl/workbook.xml', 'officeDocument'),
    'xl/workbook.xml': `<?xml version="1.0"?><workbook xmlns="${main}" xmlns:r="http://schemas.openxmlformats.org/officeDocument/2006/relationships"><sheets><sheet name="List" sheetId="1" r:id="r1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': relations('worksheets/sheet1.xml', 'worksheet'),
    'xl/worksheets/sheet1.xml': `<?xml version="1.0"?><worksheet xmlns="${main}"><sheetData>${cells.join('')}</sheetData></worksheet>`,
  });
}

const pdfPages = 3;

function pdf(title: string, lines: readonly string[]): Buffer {
  // Characters outside printable ASCII become `?`, so that lengths in characters equal lengths in
  // bytes. Brackets and backslashes have a meaning in PDF strings and are escaped: `Café (new)`
  // becomes `Caf? \(new\)`.
  const plain = (line: string) => line.replace(/[^\x20-\x7e]/g, '?').replace(/[()\\]/g, '\\$&');
  const pages = Array.from({ length: pdfPages }, (_, page) => {
    const written = [`${title}, page ${page + 1} of ${pdfPages}`, '', ...lines].map(
      line => `(${plain(line)}) Tj T*`,
    );
    const text = `BT /F1 14 Tf 20 TL 60 760 Td ${written.join(' ')} ET`;
    // Objects 1 to 3 are catalogue, page tree and font, so the first page is object 4 with its
    // content in 5, the second 6 with 7. The order in `objects` must agree with this.
    return [
      `<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Resources<</Font<</F1 3 0 R>>>>/Contents ${5 + page * 2} 0 R>>`,
      `<</Length ${text.length}>>stream\n${text}\nendstream`,
    ];
  });
  const kids = pages.map((_, page) => `${4 + page * 2} 0 R`).join(' ');
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${pdfPages}/Kids[${kids}]>>`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
    ...pages.flat(),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    // The length so far is the offset of this object: 9 for the first, after the opening line.
    // With ten digits for the offset, a table line has the 20 bytes that PDF prescribes.
    const place = file.length;
    file += `${index + 1} 0 obj${object}endobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  // `file` does not contain the table yet, so its length is where the table begins.
  const end = `trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`;
  return Buffer.from(file + table + end, 'latin1');
}

const rowsOf = (lines: readonly string[]) => [
  ['No.', 'What'],
  ...lines.map((line, index) => [String(index + 1), line]),
];

const office = 'application/vnd.openxmlformats-officedocument';

/** The file of a document with this extension; other kinds hold the text alone. */
export function writePaper(title: string, extension: string, lines: readonly string[]) {
  switch (extension) {
    case 'pdf':
      return { type: 'application/pdf', bytes: pdf(title, lines) };
    case 'docx':
      return { type: `${office}.wordprocessingml.document`, bytes: docx(title, lines) };
    case 'xlsx':
      return { type: `${office}.spreadsheetml.sheet`, bytes: xlsx(rowsOf(lines)) };
    case 'csv':
      return {
        type: 'text/csv; charset=utf-8',
        bytes: Buffer.from(
          rowsOf(lines)
            .map(row => row.map(cell => `"${cell}"`).join(','))
            .join('\r\n'),
        ),
      };
    case 'zip':
      return { type: 'application/zip', bytes: zip({ [`${title}.txt`]: lines.join('\n') }) };
    // Unknown extensions get the same plain text as `txt`, but under the general binary type.
    default:
      return {
        type: extension === 'txt' ? 'text/plain; charset=utf-8' : 'application/octet-stream',
        bytes: Buffer.from([title, '', ...lines].join('\n')),
      };
  }
}
