package com.morvanta.openedlinks

import android.content.Context
import android.content.Intent
import androidx.activity.ComponentActivity
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityLifecycleListener

/**
 * Nobody tells React of a link that is opened before it is up. It asks the activity later, which
 * names the link that first started it: an old one, when the system had ended the app meanwhile.
 */
class OpenedLinksPackage : Package {
  override fun createReactActivityLifecycleListeners(activityContext: Context): List<ReactActivityLifecycleListener> {
    val activity = activityContext as ComponentActivity
    // While the app looks for an update of itself, Expo keeps every intent from the listener below.
    activity.addOnNewIntentListener { activity.intent = it }
    return listOf(object : ReactActivityLifecycleListener {
      override fun onNewIntent(intent: Intent): Boolean {
        activity.intent = intent
        return false
      }
    })
  }
}
