package app.lexivo.keys

import android.content.Context
import android.view.KeyEvent
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityHandler

/** Gets the keys that no text field and no button has taken: Android asks those first. */
class HardwareKeysPackage : Package {
  override fun createReactActivityHandlers(activityContext: Context?): List<ReactActivityHandler> =
    listOf(object : ReactActivityHandler {
      override fun onKeyDown(keyCode: Int, event: KeyEvent?): Boolean =
        event != null && HardwareKeysModule.onKeyDown(event)
    })
}
