package com.morvanta.earphones

import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import android.media.AudioManager
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Tells when earphones go, before what played in them is heard from the loudspeaker. */
class EarphonesModule : Module() {
  private val removal = object : BroadcastReceiver() {
    override fun onReceive(context: Context, intent: Intent) = sendEvent("onRemoved")
  }

  override fun definition() = ModuleDefinition {
    Name("Earphones")

    Events("onRemoved")

    OnCreate {
      val noisy = IntentFilter(AudioManager.ACTION_AUDIO_BECOMING_NOISY)
      appContext.reactContext?.registerReceiver(removal, noisy)
    }

    OnDestroy {
      appContext.reactContext?.unregisterReceiver(removal)
    }
  }
}
