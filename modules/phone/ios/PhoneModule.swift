import ExpoModulesCore
import LocalAuthentication

public class PhoneModule: Module {
  public func definition() -> ModuleDefinition {
    Name("ZelvioPhone")

    // The system gives another state as soon as a finger or a face is added.
    AsyncFunction("identifyEnrolledBiometrics") { () -> String? in
      let context = LAContext()
      guard context.canEvaluatePolicy(.deviceOwnerAuthenticationWithBiometrics, error: nil) else {
        return nil
      }
      return context.evaluatedPolicyDomainState?.base64EncodedString()
    }

    AsyncFunction("forgetHttpAnswers") {
      URLCache.shared.removeAllCachedResponses()
    }
  }
}
