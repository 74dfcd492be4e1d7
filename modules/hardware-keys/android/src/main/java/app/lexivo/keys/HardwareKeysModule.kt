package app.lexivo.keys

import android.view.InputDevice
import android.view.KeyEvent
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val PRESS = "press"

/** The names that browsers give these keys. */
private val KEY_NAMES = mapOf(
  KeyEvent.KEYCODE_DPAD_UP to "ArrowUp",
  KeyEvent.KEYCODE_DPAD_DOWN to "ArrowDown",
  KeyEvent.KEYCODE_DPAD_LEFT to "ArrowLeft",
  KeyEvent.KEYCODE_DPAD_RIGHT to "ArrowRight",
  KeyEvent.KEYCODE_ENTER to "Enter",
  KeyEvent.KEYCODE_NUMPAD_ENTER to "Enter",
  KeyEvent.KEYCODE_ESCAPE to "Escape",
  KeyEvent.KEYCODE_DEL to "Backspace",
  KeyEvent.KEYCODE_FORWARD_DEL to "Delete",
  KeyEvent.KEYCODE_PAGE_UP to "PageUp",
  KeyEvent.KEYCODE_PAGE_DOWN to "PageDown",
  KeyEvent.KEYCODE_MOVE_HOME to "Home",
  KeyEvent.KEYCODE_MOVE_END to "End"
) + (0..11).associate { KeyEvent.KEYCODE_F1 + it to "F${it + 1}" }

/** These keys type different characters on different layouts, so the app also gets their position. */
private val SIGN_PLACES = mapOf(
  KeyEvent.KEYCODE_APOSTROPHE to "Quote",
  KeyEvent.KEYCODE_SEMICOLON to "Semicolon",
  KeyEvent.KEYCODE_EQUALS to "Equal"
)

class HardwareKeysModule : Module() {
  @Volatile private var isListening = false

  override fun definition() = ModuleDefinition {
    Name("HardwareKeys")

    Events(PRESS)

    OnCreate { current = this@HardwareKeysModule }
    OnDestroy { if (current === this@HardwareKeysModule) current = null }

    OnStartObserving { isListening = true }
    OnStopObserving { isListening = false }

    Function("hasKeyboard") {
      InputDevice.getDeviceIds().any { id ->
        val device = InputDevice.getDevice(id)
        device != null && !device.isVirtual && device.keyboardType == InputDevice.KEYBOARD_TYPE_ALPHABETIC
      }
    }
  }

  /** Returns true if Android should do nothing else with the key. */
  private fun report(event: KeyEvent): Boolean {
    // The soft keyboard also sends key events, which are typing and no shortcuts.
    val isSoft = event.flags and KeyEvent.FLAG_SOFT_KEYBOARD != 0
    if (!isListening || isSoft || event.isSystem) return false
    val shift = event.metaState and KeyEvent.META_SHIFT_MASK
    val letter = event.getUnicodeChar(shift or (event.metaState and KeyEvent.META_CAPS_LOCK_ON))
    val key = KEY_NAMES[event.keyCode] ?: if (letter >= ' '.code) letter.toChar().toString() else return false
    sendEvent(
      PRESS,
      mapOf(
        "key" to key,
        "code" to SIGN_PLACES[event.keyCode].orEmpty(),
        "isRepeat" to (event.repeatCount > 0),
        "ctrlKey" to event.isCtrlPressed,
        "metaKey" to event.isMetaPressed,
        "altKey" to event.isAltPressed,
        "shiftKey" to event.isShiftPressed
      )
    )
    return !event.isCtrlPressed // Ctrl+C and Ctrl+V still reach the field
  }

  companion object {
    @Volatile private var current: HardwareKeysModule? = null

    fun onKeyDown(event: KeyEvent): Boolean = current?.report(event) ?: false
  }
}
