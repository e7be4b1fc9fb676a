package app.member.phone

import java.io.File
import java.io.IOException
import java.util.zip.ZipInputStream

/** Writes the files of a ZIP archive into a folder, and none beside it. */
internal fun unpack(archive: File, folder: File) {
  val inside = folder.canonicalPath + File.separator
  ZipInputStream(archive.inputStream().buffered()).use { zip ->
    generateSequence { zip.nextEntry }.forEach { entry ->
      val target = File(folder, entry.name)
      if (!(target.canonicalPath + File.separator).startsWith(inside)) {
        throw IOException("The archive holds a file outside its folder")
      }
      if (entry.isDirectory) {
        target.mkdirs()
      } else {
        target.parentFile?.mkdirs()
        target.outputStream().use { zip.copyTo(it) }
      }
    }
  }
}
