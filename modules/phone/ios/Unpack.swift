import Foundation

private struct BadArchive: Error {}

extension Data {
  fileprivate func number(_ offset: Int, _ bytes: Int) throws -> Int {
    guard offset >= 0, offset + bytes <= count else { throw BadArchive() }
    return (0..<bytes).reduce(0) { $0 | Int(self[startIndex + offset + $1]) << (8 * $1) }
  }

  fileprivate func part(_ offset: Int, _ length: Int) throws -> Data {
    guard offset >= 0, length >= 0, offset + length <= count else { throw BadArchive() }
    return subdata(in: (startIndex + offset)..<(startIndex + offset + length))
  }
}

/// Writes the files of a ZIP archive into a folder, and none beside it. The system can make such archives but
/// not open them; it does know their compression.
func unpack(_ archive: URL, into folder: URL) throws {
  let zip = try Data(contentsOf: archive, options: .mappedIfSafe)
  // The list of files stands at the end; the record that tells where has 22 bytes and a comment.
  let earliest = max(0, zip.count - 22 - 0xffff)
  guard zip.count >= 22,
    let end = try stride(from: zip.count - 22, through: earliest, by: -1)
      .first(where: { try zip.number($0, 4) == 0x0605_4b50 })
  else { throw BadArchive() }

  var at = try zip.number(end + 16, 4)
  let count = try zip.number(end + 10, 2)
  for _ in 0..<count {
    guard try zip.number(at, 4) == 0x0201_4b50 else { throw BadArchive() }
    let method = try zip.number(at + 10, 2)
    let packed = try zip.number(at + 20, 4)
    let nameLength = try zip.number(at + 28, 2)
    let name = String(decoding: try zip.part(at + 46, nameLength), as: UTF8.self)
    let local = try zip.number(at + 42, 4)
    at = try at + 46 + nameLength + zip.number(at + 30, 2) + zip.number(at + 32, 2)

    let pieces = name.split(separator: "/", omittingEmptySubsequences: true)
    guard !name.hasPrefix("/"), !pieces.contains("..") else { throw BadArchive() }
    let target = folder.appendingPathComponent(name)
    if name.hasSuffix("/") {
      try FileManager.default.createDirectory(at: target, withIntermediateDirectories: true)
      continue
    }
    let start = try local + 30 + zip.number(local + 26, 2) + zip.number(local + 28, 2)
    let data = try zip.part(start, packed)
    try FileManager.default.createDirectory(
      at: target.deletingLastPathComponent(), withIntermediateDirectories: true)
    switch method {
    case 0: try data.write(to: target)
    case 8: try ((data as NSData).decompressed(using: .zlib) as Data).write(to: target)
    default: throw BadArchive()
    }
  }
}
