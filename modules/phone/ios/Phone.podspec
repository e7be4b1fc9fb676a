Pod::Spec.new do |s|
  s.name = 'Phone'
  s.version = '1.0.0'
  s.summary = 'What the app needs of a phone and no kit offers'
  s.license = 'Proprietary'
  s.author = 'Member app'
  s.homepage = 'https://example.org'
  s.source = { git: '' }
  s.platforms = { ios: '16.4' }
  s.swift_version = '5.9'
  s.static_framework = true
  s.dependency 'ExpoModulesCore'
  s.dependency 'SDWebImage', '~> 5.21.0' # as the picture kit wants it
  s.source_files = '**/*.swift'
  s.pod_target_xcconfig = { 'DEFINES_MODULE' => 'YES' }
end
