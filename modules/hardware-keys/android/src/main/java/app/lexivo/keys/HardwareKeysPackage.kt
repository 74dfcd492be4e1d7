package app.lexivo.keys

import android.app.Activity
import android.content.Context
import android.os.Bundle
import android.text.InputType
import android.view.KeyEvent
import android.view.KeyboardShortcutGroup
import android.view.Menu
import android.view.Window
import android.widget.EditText
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityHandler
import expo.modules.core.interfaces.ReactActivityLifecycleListener

/** Gets the keys that no text field and no button has taken: Android asks those first. */
class HardwareKeysPackage : Package {
  override fun createReactActivityHandlers(activityContext: Context?): List<ReactActivityHandler> =
    listOf(object : ReactActivityHandler {
      override fun onKeyDown(keyCode: Int, event: KeyEvent?): Boolean =
        event != null && HardwareKeysModule.onKeyDown(event)
    })

  override fun createReactActivityLifecycleListeners(activityContext: Context?): List<ReactActivityLifecycleListener> =
    listOf(object : ReactActivityLifecycleListener {
      override fun onCreate(activity: Activity?, savedInstanceState: Bundle?) {
        val window = activity?.window ?: return
        window.callback = LineKeys(window, window.callback ?: return)
      }
    })
}

/**
 * Up and Down lead to no other line where there is only one. A field would take them all the same, and move its caret to
 * one end: here they go past it.
 */
private class LineKeys(private val window: Window, private val next: Window.Callback) : Window.Callback by next {
  override fun dispatchKeyEvent(event: KeyEvent): Boolean =
    (isForNoField(event) && HardwareKeysModule.onKeyDown(event)) || next.dispatchKeyEvent(event)

  private fun isForNoField(event: KeyEvent): Boolean {
    val isUpOrDown = event.keyCode == KeyEvent.KEYCODE_DPAD_UP || event.keyCode == KeyEvent.KEYCODE_DPAD_DOWN
    if (!isUpOrDown || event.action != KeyEvent.ACTION_DOWN || !event.hasNoModifiers()) return false
    val field = window.currentFocus as? EditText ?: return false
    return field.inputType and InputType.TYPE_TEXT_FLAG_MULTI_LINE == 0
  }

  // Kotlin hands on nothing by itself that has a body in Java.
  override fun onProvideKeyboardShortcuts(data: List<KeyboardShortcutGroup>?, menu: Menu?, deviceId: Int) =
    next.onProvideKeyboardShortcuts(data, menu, deviceId)

  override fun onPointerCaptureChanged(hasCapture: Boolean) = next.onPointerCaptureChanged(hasCapture)
}
