package com.zelvio.phone

import android.os.Build
import android.view.View
import android.view.Window
import android.view.WindowInsetsController
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class PhoneModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("ZelvioPhone")

    AsyncFunction("identifyEnrolledBiometrics") { EnrolledBiometrics.identify() }

    AsyncFunction("setNavigationBarButtons") { style: String ->
      appContext.currentActivity?.window?.let { showButtons(it, style == "dark") }
      Unit
    }.runOnQueue(Queues.MAIN)
  }

  @Suppress("DEPRECATION")
  private fun showButtons(window: Window, areDark: Boolean) {
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.R) {
      val dark = WindowInsetsController.APPEARANCE_LIGHT_NAVIGATION_BARS
      window.insetsController?.setSystemBarsAppearance(if (areDark) dark else 0, dark)
    } else if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.O) {
      val dark = View.SYSTEM_UI_FLAG_LIGHT_NAVIGATION_BAR
      val others = window.decorView.systemUiVisibility and dark.inv()
      window.decorView.systemUiVisibility = if (areDark) others or dark else others
    }
  }
}
