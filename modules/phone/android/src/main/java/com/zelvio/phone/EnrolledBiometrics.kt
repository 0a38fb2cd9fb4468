package com.zelvio.phone

import android.security.keystore.KeyGenParameterSpec
import android.security.keystore.KeyPermanentlyInvalidatedException
import android.security.keystore.KeyProperties
import java.security.KeyStore
import java.security.UnrecoverableKeyException
import java.util.UUID
import javax.crypto.Cipher
import javax.crypto.KeyGenerator

/** Android spoils a key that wants biometrics as soon as a finger or a face is added: its name stands for those of before. */
internal object EnrolledBiometrics {
  private const val STORE = "AndroidKeyStore"
  private const val PREFIX = "enrolled-biometrics-"

  /** Throws where none is enrolled that Android calls strong. */
  @Synchronized
  fun identify(): String {
    val store = KeyStore.getInstance(STORE)
    store.load(null)
    val names = store.aliases().toList().filter { it.startsWith(PREFIX) }
    names.firstOrNull { isIntact(store, it) }?.let { return it }
    names.forEach { store.deleteEntry(it) }
    return createKey()
  }

  private fun isIntact(store: KeyStore, name: String): Boolean =
    try {
      Cipher.getInstance("AES/GCM/NoPadding").init(Cipher.ENCRYPT_MODE, store.getKey(name, null))
      true
    } catch (error: KeyPermanentlyInvalidatedException) {
      false
    } catch (error: UnrecoverableKeyException) {
      false
    }

  private fun createKey(): String {
    val name = PREFIX + UUID.randomUUID()
    val description = KeyGenParameterSpec.Builder(name, KeyProperties.PURPOSE_ENCRYPT)
      .setBlockModes(KeyProperties.BLOCK_MODE_GCM)
      .setEncryptionPaddings(KeyProperties.ENCRYPTION_PADDING_NONE)
      .setUserAuthenticationRequired(true)
      .build()
    val generator = KeyGenerator.getInstance(KeyProperties.KEY_ALGORITHM_AES, STORE)
    generator.init(description)
    generator.generateKey()
    return name
  }
}
