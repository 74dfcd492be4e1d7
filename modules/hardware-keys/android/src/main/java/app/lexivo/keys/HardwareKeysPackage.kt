package app.lexivo.keys

import android.app.Activity
import android.content.Context
import android.os.Build
import android.os.Bundle
import android.text.InputType
import android.view.KeyEvent
import android.view.KeyboardShortcutGroup
import android.view.Menu
import android.view.View
import android.view.Window
import android.view.inputmethod.EditorInfo
import android.widget.EditText
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityHandler
import expo.modules.core.interfaces.ReactActivityLifecycleListener
import java.lang.ref.WeakReference

/** Sends the app all key presses that the focused text field or button hasn't used. */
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
        window.decorView.viewTreeObserver.addOnGlobalFocusChangeListener { _, focused -> replacePasswordType(focused) }
        window.callback = PageKeys(window, window.callback ?: return)
      }
    })
}

/** Replaces the password type, for which Xiaomi and Huawei phones open their own keyboard and block screenshots. */
private fun replacePasswordType(view: View?) {
  val field = view as? EditText ?: return
  if (field.inputType and InputType.TYPE_MASK_VARIATION != InputType.TYPE_TEXT_VARIATION_VISIBLE_PASSWORD) return
  val flags = field.inputType and (InputType.TYPE_MASK_CLASS or InputType.TYPE_MASK_VARIATION).inv()
  field.imeOptions = field.imeOptions or EditorInfo.IME_FLAG_FORCE_ASCII
  field.inputType = flags or InputType.TYPE_CLASS_TEXT or typeWithEnglishKeyboard
}

private val emailFieldsCrashTheApp =
  Build.VERSION.SDK_INT == Build.VERSION_CODES.Q && Build.MANUFACTURER.contains("xiaomi", ignoreCase = true)

private val typeWithEnglishKeyboard =
  if (emailFieldsCrashTheApp) InputType.TYPE_TEXT_VARIATION_URI else InputType.TYPE_TEXT_VARIATION_EMAIL_ADDRESS

/** Lets Enter and Space press only buttons reached with the Tab key, since Android also focuses buttons by itself. */
private class PageKeys(private val window: Window, private val next: Window.Callback) : Window.Callback by next {
  private var tabbedTo = WeakReference<View?>(null)

  override fun dispatchKeyEvent(event: KeyEvent): Boolean {
    val hasTabbed = event.keyCode == KeyEvent.KEYCODE_TAB && event.action == KeyEvent.ACTION_UP
    if (hasTabbed) tabbedTo = WeakReference(window.currentFocus)
    return (isForThePage(event) && HardwareKeysModule.onKeyDown(event)) || next.dispatchKeyEvent(event)
  }

  private fun isForThePage(event: KeyEvent): Boolean {
    if (event.action != KeyEvent.ACTION_DOWN || !event.hasNoModifiers()) return false
    val focused = window.currentFocus ?: return false
    return when (event.keyCode) {
      KeyEvent.KEYCODE_DPAD_UP, KeyEvent.KEYCODE_DPAD_DOWN ->
        focused is EditText && focused.inputType and InputType.TYPE_TEXT_FLAG_MULTI_LINE == 0
      KeyEvent.KEYCODE_ENTER, KeyEvent.KEYCODE_NUMPAD_ENTER, KeyEvent.KEYCODE_SPACE ->
        focused !is EditText && focused !== tabbedTo.get()
      else -> false
    }
  }

  // `by next` doesn't delegate methods that have a default body in Java.
  override fun onProvideKeyboardShortcuts(data: List<KeyboardShortcutGroup>?, menu: Menu?, deviceId: Int) =
    next.onProvideKeyboardShortcuts(data, menu, deviceId)

  override fun onPointerCaptureChanged(hasCapture: Boolean) = next.onPointerCaptureChanged(hasCapture)
}
