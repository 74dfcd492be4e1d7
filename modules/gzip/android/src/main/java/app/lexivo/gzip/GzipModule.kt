package app.lexivo.gzip

import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import expo.modules.kotlin.sharedobjects.SharedObject
import java.io.ByteArrayOutputStream
import java.util.zip.GZIPOutputStream

/** Takes a text in pieces, since a cheap phone has no room for all of it a second time. */
class GzipWriter : SharedObject() {
  private val compressed = ByteArrayOutputStream()
  private val writer = GZIPOutputStream(compressed).writer()

  fun write(piece: String) {
    writer.write(piece)
  }

  fun finish(): ByteArray {
    writer.close()
    return compressed.toByteArray()
  }
}

class GzipModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("Gzip")

    Class(GzipWriter::class) {
      Constructor { GzipWriter() }

      AsyncFunction("write") { writer: GzipWriter, piece: String -> writer.write(piece) }

      AsyncFunction("finish") { writer: GzipWriter -> writer.finish() }
    }
  }
}
